import { table } from '#data/ref/table';

/** What is compared, and the groups of rewards and gifts. Several may lie ready: see `configInForce`. */
const config = {
  refId: 'int',
  open: 'int',
  /** See `CmdKfRankType`. */
  type: 'int',
  rewardGroup: 'int',
  /** For servers, or for the members of a guild among themselves. */
  serverRewardGroup: 'int',
  giftGroup: 'int',
} as const;

/** How the contest presents itself. */
const face = {
  name: 'text',
  /** What the score is called. */
  title: 'text',
  sort: 'int',
  /** Ways to a better place, and what is said of them. */
  getAway: 'ints>GetAwayRef',
  desc: 'text',
  /** 1 shows the most that anybody ever had of what is compared. */
  showHistory: 'int',
  /** Its banner. */
  resources: 'str',
} as const;

/** Places as "4_10", and what they win. */
const band = { group: 'int', rank: 'str', reward: 'reward' } as const;

/** Free without product and price, for things without a product. */
const gift = {
  refId: 'int',
  group: 'int',
  /** The tab that has it. */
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
/** The first pair is for the president, the second for everybody else. */
export const kfGuildRankActivityRewardRef = table('kfGuildRankActivityRewardRef', [], {
  ...band,
  designation: 'reward',
  reward1: 'reward',
  designation1: 'reward',
});
export const kfGuildRankActivityMemberRewardRef = table('kfGuildRankActivityMemberRewardRef', [], band);
export const kfGuildRankActivityGiftRef = table('kfGuildRankActivityGiftRef', 'refId', gift);
