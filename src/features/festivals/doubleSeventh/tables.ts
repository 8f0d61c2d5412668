import { table } from '#data/ref/table';

/** The gift of each day, for coming. */
export const DoubleSeventhFestivalLoginRef = table(
  'DoubleSeventhFestivalLoginRef',
  { refId: 'int', desc: 'text', reward: 'reward' },
  'refId',
);

/** A second one, for who has bought the list of gifts. */
export const DoubleSeventhFestivalInvestmentRef = table(
  'DoubleSeventhFestivalInvestmentRef',
  { refId: 'int', desc: 'text', reward: 'reward' },
  'refId',
);

/** What is reached by paying. The goal is counted in VIP experience, and shown in money. */
export const DoubleSeventhFestivalChargeRef = table(
  'DoubleSeventhFestivalChargeRef',
  { refId: 'int', desc: 'text', reward: 'reward', showProgress: 'int', vipExp: 'int' },
  'refId',
);

/** Wishes, and how much longer each makes the bridge. */
export const DoubleSeventhFestivalTaskRef = table(
  'DoubleSeventhFestivalTaskRef',
  { refId: 'int', desc: 'text', reward: 'reward', finishCondition: 'json', progress: 'int' },
  'refId',
);

/** What lies on the bridge. */
export const DoubleSeventhFestivalProgressRef = table(
  'DoubleSeventhFestivalProgressRef',
  { refId: 'int', progress: 'int', reward: 'reward' },
  'refId',
);
