import { table } from '#data/ref/table';

/** The gift of each day, for coming. */
export const DoubleSeventhFestivalLoginRef = table('DoubleSeventhFestivalLoginRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
});

/** A second one, for who has bought the list of gifts. */
export const DoubleSeventhFestivalInvestmentRef = table('DoubleSeventhFestivalInvestmentRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
});

/** What is reached by paying. The goal is counted in VIP experience, and shown in money. */
export const DoubleSeventhFestivalChargeRef = table('DoubleSeventhFestivalChargeRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
  showProgress: 'int',
  vipExp: 'int',
});

/** Wishes, and how much longer each makes the bridge. */
export const DoubleSeventhFestivalTaskRef = table('DoubleSeventhFestivalTaskRef', 'refId', {
  refId: 'int',
  desc: 'text',
  reward: 'reward',
  finishCondition: 'goal',
  progress: 'int',
});

/** What lies on the bridge. */
export const DoubleSeventhFestivalProgressRef = table('DoubleSeventhFestivalProgressRef', 'refId', {
  refId: 'int',
  progress: 'int',
  reward: 'reward',
});
