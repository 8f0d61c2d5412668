import { table } from '#data/ref/table';

/** Settings of the spokesman feature, in a single row: daily limits, durations of penalties, and texts. */
export const spokesmanRef = table('SpokesmanRef', 'refId', {
  refId: 'int',
  /** Maximum number of red packets per day: to friends, to the whole server (`serverC`) and to the guild (`guildC`). */
  exclusiveC: 'int',
  serverC: 'int',
  guildC: 'int',
  /** Maximum bans per day (`…C`) and minutes per ban (`…T`): `shutup` is a chat ban, `restriction` a flower ban. */
  shutupC: 'int',
  restrictionC: 'int',
  shutupT: 'int',
  restrictionT: 'int',
  /** Chat message with which players thank the spokesman for a red packet. */
  desc: 'text',
  rpReward: 'reward',
  privilegeDesc: 'text',
});

/** Title, avatar frame and chat bubble that players with the wealth ranks `min` to `max` get for one term. */
export const spokesmanRewardRef = table('SpokesmanRewardRef', ['min', 'max'], {
  refId: 'int',
  min: 'int',
  max: 'int',
  designation: 'int',
  avatarFrame: 'int',
  chatFace: 'int',
});

/** Rewards for serving `count` terms as spokesman. */
export const spokesmanCountRef = table('SpokesmanCountRef', 'refId', {
  refId: 'int',
  count: 'int',
  desc: 'text',
  reward: 'reward',
});

/** Wealth points (`sc`) for the ranks `min` to `max` of a contest. `type` is the kind of contest. */
export const spokesmanRankRef = table('SpokesmanRankRef', ['type', 'min', 'max'], {
  refId: 'int',
  type: 'int',
  min: 'int',
  max: 'int',
  sc: 'int',
});
