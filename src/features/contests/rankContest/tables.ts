import { table } from '#data/ref/table';

/** Settings of a ranking contest: what it compares, its texts and its banner. */
export const rankActivityRef = table('rankActivityRef', [], {
  /** Kind of contest, as in `CHALLENGE_RANK_TYPE`. */
  type: 'int',
  sort: 'int',
  name: 'text',
  /** Label of the score, such as "times recruited". */
  title: 'text',
  systemDesc: 'int>SystemDescRef',
  /** Entry points to game features where the player can raise the score. `desc` explains them. */
  getAway: 'ints>GetAwayRef',
  desc: 'text',
  /** Name of the banner picture. */
  resources: 'str',
  /** Id of the title for the winner; 0 for none. */
  rankActivitytitleRefId: 'int>RankActivityTitleRef',
});

/** Titles for contest winners. If `isPic` is set, the banquet shows a fixed outfit instead of the winner's own. */
export const rankActivityTitleRef = table('RankActivityTitleRef', 'rankActivitytitleRefId', {
  rankActivitytitleRefId: 'int',
  name: 'text',
  desc: 'text',
  isPic: 'int',
  backGround: 'int@getSuitIcon',
  refId: 'int>ClothingSuitRef',
});

const band = { refId: 'int', rank: 'str', reward: 'reward' } as const;

/** Rewards by rank. `rank` is a range such as "4_10". */
export const rankActivityRewardRef = table('rankActivityRewardRef', 'refId', {
  ...band,
  designation: 'reward',
  reward1: 'reward',
  designation1: 'reward',
});
/** Rewards by rank within the player's guild. */
export const rankActivityGuildRewardRef = table('rankActivityGuildRewardRef', 'refId', band);

/** Gifts in a contest's shop, paid with real money (`productId`) or items (`cost`), or free if neither is set. */
export const rankActivityRechargeRef = table('rankActivityRechargeRef', 'refId', {
  refId: 'int',
  /** Number of the shop tab that contains the gift. `typename` is the tab's label. */
  type: 'int',
  typename: 'text',
  name: 'text',
  count: 'int',
  cost: 'reward',
  productId: 'int',
  reward: 'reward',
});

/** Stage rewards: given when the player's score reaches `process`. */
export const rankStageRef = table('rankStageRef', 'refId', {
  refId: 'int',
  process: 'num',
  type: 'int',
  desc: 'text',
  reward: 'reward',
});
