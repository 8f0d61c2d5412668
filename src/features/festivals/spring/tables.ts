import { table } from '#data/ref/table';

/**
 * Parts of the festival. Days count from its start, those in `showDay` from the time when it first became visible. The
 * first day is 0.
 */
export const springFestivalFnOpenRef = table('springFestivalFnOpenRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Days on which the part is visible: "0_13" means from day 0 to day 12. */
  showDay: 'str',
  openDay: 'int',
  /** First day of the reward phase, in which words can no longer be collected. */
  rewardDay: 'int',
  endDay: 'int',
  jumpId: 'int>GetAwayRef',
});

/** Settings of the festival. Only the last row is used. */
export const springFestivalConfigRef = table('springFestivalConfigRef', [], {
  /** Duration of a rain in seconds. */
  redPackRainTime: 'int',
  /** Number of packets that fall in a rain, by type: "1_24#2_16". */
  redPackRainLimit: 'str',
  /** Seconds until the player can ask a friend for the same word again. */
  askCDTime: 'int',
  collectAllReward: 'reward',
});

/** Scrolls, with the words that they need and their rewards. */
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

/** Red packets, one for each day. `talentId` is the partner who gives it, or clothes of the soulmate who does. */
export const springFestivalRedPackRef = table('springFestivalRedPackRef', 'refId', {
  refId: 'int',
  day: 'int',
  talentId: 'int',
  isSpecial: 'int',
  bless: 'text',
  /** Date and occasion: "正月初一#开门大吉". */
  dayDesc: 'text',
  /** Name of the picture that is printed on the packet. */
  tip: 'str',
  reward: 'reward',
});

/** Periods in which a red packet rain can be played. Times are seconds after the start of `openDay`. */
export const springFestivalRedPackRainRef = table('springFestivalRedPackRainRef', 'refId', {
  refId: 'int',
  openDay: 'int',
  startTime: 'int',
  endTime: 'int',
});
