import { table } from '#data/ref/table';

/** Gifts for logging in, one for each day. */
export const DoubleSeventhFestivalLoginRef = table('DoubleSeventhFestivalLoginRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
});

/** Second gift for each day, for players who have bought the gift list. */
export const DoubleSeventhFestivalInvestmentRef = table('DoubleSeventhFestivalInvestmentRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
});

/** Rewards for payments. The goal is counted in VIP experience (`vipExp`) and shown in money (`showProgress`). */
export const DoubleSeventhFestivalChargeRef = table('DoubleSeventhFestivalChargeRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
  showProgress: 'int',
  vipExp: 'int',
});

/** Tasks ("wishes"). `progress` is the length that a claimed task adds to the bridge. */
export const DoubleSeventhFestivalTaskRef = table('DoubleSeventhFestivalTaskRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
  finishCondition: 'goal',
  progress: 'int',
});

/** Gifts on the bridge. `progress` is the length that the bridge needs for them. */
export const DoubleSeventhFestivalProgressRef = table('DoubleSeventhFestivalProgressRef', 'refId', {
  refId: 'int',
  progress: 'int',
  reward: 'reward',
});
