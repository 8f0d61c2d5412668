import { table } from '#data/ref/table';

/** What is compared, and how the contest presents itself. */
export const rankActivityRef = table('rankActivityRef', [], {
  /** See `CHALLENGE_RANK_TYPE`. */
  type: 'int',
  sort: 'int',
  name: 'text',
  /** What the score is called. */
  title: 'text',
  systemDesc: 'int>SystemDescRef',
  /** Ways to a better place, and what is said of them. */
  getAway: 'ints>GetAwayRef',
  desc: 'text',
  /** Its pictures. */
  resources: 'str',
  /** What the first place is called; 0 for nothing. */
  rankActivitytitleRefId: 'int>RankActivityTitleRef',
});

/** How winners are honoured. Where `isPic` is set, the suit `backGround` stands for them, and they are shown in `refId`. */
export const rankActivityTitleRef = table('RankActivityTitleRef', 'rankActivitytitleRefId', {
  rankActivitytitleRefId: 'int',
  name: 'text',
  desc: 'text',
  isPic: 'int',
  backGround: 'int@getSuitIcon',
  refId: 'int>ClothingSuitRef',
});

const band = { refId: 'int', rank: 'str', reward: 'reward' } as const;

/** Places as "4_10", and what they win. */
export const rankActivityRewardRef = table('rankActivityRewardRef', 'refId', {
  ...band,
  designation: 'reward',
  reward1: 'reward',
  designation1: 'reward',
});
/** By the place among the members of one's own guild. */
export const rankActivityGuildRewardRef = table('rankActivityGuildRewardRef', 'refId', band);

/** Its gift shop: free without product and cost, for things without a product. */
export const rankActivityRechargeRef = table('rankActivityRechargeRef', 'refId', {
  refId: 'int',
  /** The tab that has it. */
  type: 'int',
  typename: 'text',
  name: 'text',
  count: 'int',
  cost: 'reward',
  productId: 'int',
  reward: 'reward',
});

/** Scores (`process`) that are rewarded on the way. */
export const rankStageRef = table('rankStageRef', 'refId', {
  refId: 'int',
  process: 'num',
  type: 'int',
  desc: 'text',
  reward: 'reward',
});
