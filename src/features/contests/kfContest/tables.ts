import { table } from '#data/ref/table';

/** Configuration of a contest: its score, rewards and gifts. `findActiveContestConfig` selects the active row. */
const config = {
  refId: 'int',
  open: 'int',
  /** Value that the contest compares, as a `CmdKfRankType`. */
  type: 'int',
  rewardGroup: 'int',
  /** Group of rewards for the contest's second ranking, which compares servers or the members of a guild. */
  serverRewardGroup: 'int',
  giftGroup: 'int',
} as const;

/** Name, texts and banner of a contest. */
const face = {
  name: 'text',
  /** Name of the score, such as "times recruited". */
  title: 'text',
  sort: 'int',
  /** Navigation targets where the player can raise the score. `desc` explains them. */
  getAway: 'ints>GetAwayRef',
  desc: 'text',
  /** 1 if the ranking also shows the best score ever. */
  showHistory: 'int',
  /** Id of the banner picture. */
  resources: 'str',
} as const;

/** Reward for a range of ranks. `rank` is a range such as "4_10". */
const band = { group: 'int', rank: 'str', reward: 'reward' } as const;

/**
 * Gifts that players can buy during a contest: with real money if `productId` is set, with items if only `price` is
 * set, otherwise for free.
 */
const gift = {
  refId: 'int',
  group: 'int',
  /** Number of the shop tab that contains the gift. `typename` is the tab's label. */
  type: 'int',
  typename: 'text',
  name: 'text',
  buyLimit: 'int',
  price: 'reward',
  productId: 'int',
  reward: 'reward',
} as const;

/** Configurations of a cross-server contest between players. Only one of them is active. */
export const kfRankActivityConfigRef = table('kfRankActivityConfigRef', 'refId', config);
/** Name, texts and banner of a cross-server contest between players. */
export const kfRankActivityRef = table('kfRankActivityRef', [], face);
/** Rewards by the player's rank in a cross-server contest. */
export const kfRankActivityRewardRef = table('kfRankActivityRewardRef', [], { ...band, designation: 'reward' });
/** Rewards by the rank of the player's server in a cross-server contest. */
export const kfRankActivityServerRewardRef = table('kfRankActivityServerRewardRef', [], band);
/** Gifts in the shop of a cross-server contest between players. */
export const kfRankActivityGiftRef = table('kfRankActivityGiftRef', 'refId', gift);

/** Configurations of a cross-server contest between guilds. Only one of them is active. */
export const kfGuildRankActivityConfigRef = table('kfGuildRankActivityConfigRef', 'refId', config);
/** Name, texts and banner of a cross-server contest between guilds. */
export const kfGuildRankActivityRef = table('kfGuildRankActivityRef', [], face);
/** Rewards by the guild's rank. `reward1` and `designation1` (a title) are for members except the president. */
export const kfGuildRankActivityRewardRef = table('kfGuildRankActivityRewardRef', [], {
  ...band,
  designation: 'reward',
  reward1: 'reward',
  designation1: 'reward',
});
/** Rewards by the player's rank within the guild, in a cross-server contest between guilds. */
export const kfGuildRankActivityMemberRewardRef = table('kfGuildRankActivityMemberRewardRef', [], band);
/** Gifts in the shop of a cross-server contest between guilds. */
export const kfGuildRankActivityGiftRef = table('kfGuildRankActivityGiftRef', 'refId', gift);
