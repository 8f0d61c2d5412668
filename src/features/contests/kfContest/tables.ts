import { table } from '#data/ref/table';

/** Type of a contest, and its groups of rewards and gifts. Several rows can exist: see `configInForce`. */
const config = {
  refId: 'int',
  open: 'int',
  /** Compared value, as a `CmdKfRankType`. */
  type: 'int',
  rewardGroup: 'int',
  /** Group of rewards for servers, or for the members within a guild. */
  serverRewardGroup: 'int',
  giftGroup: 'int',
} as const;

/** Name, texts and banner of a contest. */
const face = {
  name: 'text',
  /** Name of the score, such as "times recruited". */
  title: 'text',
  sort: 'int',
  /** Entry points that help to raise the score, and the text that explains them. */
  getAway: 'ints>GetAwayRef',
  desc: 'text',
  /** 1 = also show the best score ever. */
  showHistory: 'int',
  /** Id of the banner picture. */
  resources: 'str',
} as const;

/** Reward for a range of ranks, such as "4_10". */
const band = { group: 'int', rank: 'str', reward: 'reward' } as const;

/** Gifts on sale: paid with money if `productId` is set, with items if only `price` is set, free without both. */
const gift = {
  refId: 'int',
  group: 'int',
  /** Tab that shows the gift. */
  type: 'int',
  typename: 'text',
  name: 'text',
  buyLimit: 'int',
  price: 'reward',
  productId: 'int',
  reward: 'reward',
} as const;

export const kfRankActivityConfigRef = table('kfRankActivityConfigRef', 'refId', config);
export const kfRankActivityRef = table('kfRankActivityRef', [], face);
export const kfRankActivityRewardRef = table('kfRankActivityRewardRef', [], { ...band, designation: 'reward' });
export const kfRankActivityServerRewardRef = table('kfRankActivityServerRewardRef', [], band);
export const kfRankActivityGiftRef = table('kfRankActivityGiftRef', 'refId', gift);

export const kfGuildRankActivityConfigRef = table('kfGuildRankActivityConfigRef', 'refId', config);
export const kfGuildRankActivityRef = table('kfGuildRankActivityRef', [], face);
/** `reward` and `designation` are for the guild's president, `reward1` and `designation1` for the other members. */
export const kfGuildRankActivityRewardRef = table('kfGuildRankActivityRewardRef', [], {
  ...band,
  designation: 'reward',
  reward1: 'reward',
  designation1: 'reward',
});
export const kfGuildRankActivityMemberRewardRef = table('kfGuildRankActivityMemberRewardRef', [], band);
export const kfGuildRankActivityGiftRef = table('kfGuildRankActivityGiftRef', 'refId', gift);
