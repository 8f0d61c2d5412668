import { table } from '#data/ref/table';

/** What the festival is made of. Days count from its beginning, those of `showDay` from when it is first shown. */
export const springFestivalFnOpenRef = table('springFestivalFnOpenRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** "0_13": from the first day up to the second, which doesn't count. */
  showDay: 'str',
  openDay: 'int',
  /** Scrolls are gathered until then. */
  rewardDay: 'int',
  endDay: 'int',
  jumpId: 'int>GetAwayRef',
});

/** The rules of the festival: its last row counts. */
export const springFestivalConfigRef = table('springFestivalConfigRef', [], {
  /** How long packets fall, in seconds. */
  redPackRainTime: 'int',
  /** How many of each kind: "1_24#2_16". */
  redPackRainLimit: 'str',
  /** Seconds until a friend may be asked for the same word again. */
  askCDTime: 'int',
  collectAllReward: 'reward',
});

/** The words of a scroll, and what it brings. */
export const springFestivalScrollsRef = table('springFestivalScrollsRef', 'refId', {
  refId: 'int',
  title: 'text',
  needItem: 'reward',
  collectReward: 'reward',
});

export const springFestivalExchangeRef = table('springFestivalExchangeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});

/** A packet for each day, from a partner or, by what he wears, from a soulmate. */
export const springFestivalRedPackRef = table('springFestivalRedPackRef', 'refId', {
  refId: 'int',
  day: 'int',
  talentId: 'int',
  isSpecial: 'int',
  bless: 'text',
  /** The date and what day it is: "正月初一#开门大吉". */
  dayDesc: 'text',
  /** What is printed on it. */
  tip: 'str',
  reward: 'reward',
});

/** When packets fall: seconds after the beginning of a day. */
export const springFestivalRedPackRainRef = table('springFestivalRedPackRainRef', 'refId', {
  refId: 'int',
  openDay: 'int',
  startTime: 'int',
  endTime: 'int',
});
