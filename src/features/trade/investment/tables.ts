import { table } from '#data/ref/table';

/** Trades in which the player can invest. */
export const investmentRef = table('InvestmentRef', 'id', {
  id: 'int',
  name: 'text',
  /** Kind of the trade's additional reward (`eSpecialIndex`): gold, renown, marketing points, iron or diamonds. */
  specialIndex: 'int',
  /** Number of payments that are charged and rewarded if the player pays for a whole project in one step. */
  times: 'int',
  specialDesc: 'text',
  /**
   * Number of projects (`target`) that the player must have listed on the market to unlock this trade. `condition` is
   * the trade whose projects count, or 0 for any trade.
   */
  unlockCondition: 'goal',
});

/** Cost and rewards of projects, by the owner's social rank. In rewards, "#" separates the five qualities. */
export const investmentRewardRef = table('InvestmentRewardRef', 'identityRefId', {
  identityRefId: 'int>PlayerIdentityRef',
  /** Cost of a single payment. The player gets `onceReward` for each payment. */
  onceCost: 'reward',
  onceReward: 'str',
  /** Reward for a market listing. The trade's `specialIndex` adds the reward of one of the columns below. */
  reward: 'str',
  goldReward: 'str',
  expReward: 'str',
  connectionsReward: 'str',
  aurumReward: 'str',
  diamondReward: 'str',
});

/** Pictures of the investment projects, by trade and quality (`order`). */
export const investmentOrderRef = table('InvestmentOrderRef', ['investmentRefId', 'order'], {
  investmentRefId: 'int>InvestmentRef',
  order: 'int',
  imgIcon: 'str@getInvestment',
});

/** Comic of a trade, with one row for each panel: `comicGrid` is the page, `process` the panel. */
export const investmentStepRef = table('InvestmentStepRef', ['id', 'comicGrid', 'process'], {
  id: 'int>InvestmentRef',
  comicGrid: 'int',
  process: 'int',
  /** Number of payments for this panel. `firstClickCount` applies to a player's first project. */
  clickCount: 'int',
  firstClickCount: 'int',
  tip: 'text',
  /**
   * Name of the panel's main animation; empty for a still picture. `effect` lists additional animations, separated by
   * commas.
   */
  progressEffectName: 'str',
  effect: 'str',
  /**
   * 1 to draw the main animation with additive blending. `effectMode` is the same setting for the additional
   * animations.
   */
  mode: 'int',
  effectMode: 'int',
});
