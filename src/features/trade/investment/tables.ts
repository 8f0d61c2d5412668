import { table } from '#data/ref/table';

/** The trades in which she can invest. */
export const investmentRef = table('InvestmentRef', 'id', {
  id: 'int',
  name: 'text',
  /** What it pays beside the reward of all: `eSpecialIndex`. */
  specialIndex: 'int',
  /** So many payments at once finish a project. */
  times: 'int',
  specialDesc: 'text',
  /** How often she must have listed projects (`target`) of a trade (`condition`, 0 for any) before. */
  unlockCondition: 'goal',
});

/** What projects cost and bring, by the grade of their owner. After "#" comes the next of the five orders. */
export const investmentRewardRef = table('InvestmentRewardRef', 'identityRefId', {
  identityRefId: 'int>PlayerIdentityRef',
  /** Of each payment. */
  onceCost: 'reward',
  onceReward: 'str',
  /** When it is listed. */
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

/** The comic of a trade, panel by panel. */
export const investmentStepRef = table('InvestmentStepRef', ['id', 'comicGrid', 'process'], {
  id: 'int>InvestmentRef',
  comicGrid: 'int',
  process: 'int',
  /** Payments that it takes; others in her very first project. */
  clickCount: 'int',
  firstClickCount: 'int',
  tip: 'text',
  /** Its animation, and further ones that play on beside it; nothing for a still picture. */
  progressEffectName: 'str',
  effect: 'str',
  /** Whether they are drawn as light. */
  mode: 'int',
  effectMode: 'int',
});
