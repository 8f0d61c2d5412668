import { table } from '#data/ref/table';

/**
 * Parts of the festival: red packets, wish tree, scrolls. Days count from 0 at the festival's start. Only `showDay`
 * counts from the time at which the festival becomes visible.
 */
export const springFestivalFnOpenRef = table('springFestivalFnOpenRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Days on which the part is visible: "0_13" means from day 0 to day 12. */
  showDay: 'str',
  openDay: 'int',
  /** First day on which players can no longer collect words, but still claim rewards. */
  rewardDay: 'int',
  endDay: 'int',
  jumpId: 'int>GetAwayRef',
});

/** Settings of the festival. Only the last row is used. */
export const springFestivalConfigRef = table('springFestivalConfigRef', [], {
  /** Duration of a red packet rain in seconds. */
  redPackRainTime: 'int',
  /** Number of red packets that fall in one rain, by type of packet: "1_24#2_16". */
  redPackRainLimit: 'str',
  /** Seconds until the player can ask a friend for the same word again. */
  askCDTime: 'int',
  collectAllReward: 'reward',
});

/** Festival scrolls. The player collects the words in `needItem` to get the reward of a scroll. */
export const springFestivalScrollsRef = table('springFestivalScrollsRef', 'refId', {
  refId: 'int',
  title: 'text',
  needItem: 'reward',
  collectReward: 'reward',
});

/** Goods that players get for collected words, at most `count` times each. */
export const springFestivalExchangeRef = table('springFestivalExchangeRef', 'refId', {
  refId: 'int',
  reward: 'reward',
  cost: 'reward',
  count: 'int',
});

/** Daily red packets. `talentId` is the id of the giver: a partner, or any outfit of a soulmate. */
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
