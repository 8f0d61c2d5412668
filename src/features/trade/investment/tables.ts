import { table } from '#data/ref/table';

/** Trades in which the player can invest. */
export const investmentRef = table('InvestmentRef', 'id', {
  id: 'int',
  name: 'text',
  /** Kind of the additional reward: `eSpecialIndex`. */
  specialIndex: 'int',
  /** Number of payments that are charged when a project is finished at once. */
  times: 'int',
  specialDesc: 'text',
  /** Number of listed projects (`target`) of a trade (`condition`, 0 for any) that unlocks this trade. */
  unlockCondition: 'goal',
});

/**
 * Cost and rewards of projects, by the grade of their owner. Reward texts have a part for each of the five qualities,
 * separated by "#".
 */
export const investmentRewardRef = table('InvestmentRewardRef', 'identityRefId', {
  identityRefId: 'int>PlayerIdentityRef',
  /** Cost of one payment. `onceReward` is the reward for it. */
  onceCost: 'reward',
  onceReward: 'str',
  /** Reward for listing the project. The columns below add to it, depending on the trade. */
  reward: 'str',
  goldReward: 'str',
  expReward: 'str',
  connectionsReward: 'str',
  aurumReward: 'str',
  diamondReward: 'str',
});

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
  /** Main animation, empty for a still picture. `effect` lists additional ones, separated by commas. */
  progressEffectName: 'str',
  effect: 'str',
  /** 1 to draw the main animation with additive blending. `effectMode` does the same for the additional ones. */
  mode: 'int',
  effectMode: 'int',
});
