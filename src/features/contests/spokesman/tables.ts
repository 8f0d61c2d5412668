import { table } from '#data/ref/table';

/** A single row: what the spokesman may do each day, and for how many minutes it holds. */
export const spokesmanRef = table('SpokesmanRef', 'refId', {
  refId: 'int',
  /** Red packets: for friends, for all of her server, for her guild. */
  exclusiveC: 'int',
  serverC: 'int',
  guildC: 'int',
  /** How often she may silence somebody, and keep somebody from giving flowers. */
  shutupC: 'int',
  restrictionC: 'int',
  shutupT: 'int',
  restrictionT: 'int',
  /** How she is thanked for a red packet. */
  desc: 'text',
  rpReward: 'reward',
  privilegeDesc: 'text',
});

/** What places of the wealth ranking may wear until the next settlement: ids of items. */
export const spokesmanRewardRef = table('SpokesmanRewardRef', ['min', 'max'], {
  refId: 'int',
  min: 'int',
  max: 'int',
  designation: 'int',
  avatarFrame: 'int',
  chatFace: 'int',
});

/** What several terms in office bring. */
export const spokesmanCountRef = table('SpokesmanCountRef', 'refId', {
  refId: 'int',
  count: 'int',
  desc: 'text',
  reward: 'reward',
});

/** The wealth points of the places in a contest, by its type. */
export const spokesmanRankRef = table('SpokesmanRankRef', ['type', 'min', 'max'], {
  refId: 'int',
  type: 'int',
  min: 'int',
  max: 'int',
  sc: 'int',
});
