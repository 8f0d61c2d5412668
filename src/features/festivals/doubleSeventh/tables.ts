import { table } from '#data/ref/table';

/** Gifts for logging in, one for each day. */
export const DoubleSeventhFestivalLoginRef = table('DoubleSeventhFestivalLoginRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
});

/** Second login gift for each day, for players who have bought the festival's gift list (a paid product). */
export const DoubleSeventhFestivalInvestmentRef = table('DoubleSeventhFestivalInvestmentRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
});

/** Rewards for payments. Unlocked by VIP experience (`vipExp`), but displayed as money (`showProgress`). */
export const DoubleSeventhFestivalChargeRef = table('DoubleSeventhFestivalChargeRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
  showProgress: 'int',
  vipExp: 'int',
});

/** Festival tasks. Claiming a task adds `progress` to the festival's bridge, a progress bar with rewards. */
export const DoubleSeventhFestivalTaskRef = table('DoubleSeventhFestivalTaskRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
  finishCondition: 'goal',
  progress: 'int',
});

/** Rewards of the festival's bridge, a progress bar for tasks. `progress` is the value that unlocks the reward. */
export const DoubleSeventhFestivalProgressRef = table('DoubleSeventhFestivalProgressRef', 'refId', {
  refId: 'int',
  progress: 'int',
  reward: 'reward',
});
