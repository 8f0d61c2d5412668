import { table } from '#data/ref/table';

export const stallRef = table('StallRef', 'stallRefId', {
  stallRefId: 'int',
  stallAreaRefId: 'int>StallAreaRef',
  /** Number of the street in its area, from 1 without gaps. */
  stallPage: 'int',
  stallPageName: 'text',
  stallLevel: 'int',
  /** Position on the street, from 1 to 10. */
  rank: 'int',
  /** Income per minute. */
  reward: 'reward',
  /** Enemies who guard the stall while no player holds it. */
  groupId: 'int',
  /** Picture of the goods that are sold there. */
  icon: 'str@getStallImg@getStallBack',
  stallBG: 'str@getStreetBg',
  /** Arrangement of the stalls on the street, from 1 to 4. */
  stallBGType: 'int',
});

/** Teams that players can send out. The level or the VIP level unlocks a team; 0 disables a condition. */
export const stallTeamRef = table('StallTeamRef', 'stallTeamRefId', {
  stallTeamRefId: 'int',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
});

export const stallAreaRef = table('StallAreaRef', 'stallAreaRefId', {
  stallAreaRefId: 'int@getStallQuarter',
  name: 'text',
  itemRefId: 'int>ItemRef',
  /** Lowest and highest income per minute: "40~60". */
  rewardLimit: 'str',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
  /** Partners from this country earn a bonus. */
  country: 'int',
});

/** Stalls of the night market, on which players of several servers compete. */
export const kfStallRef = table('KfStallRef', 'stallRefId', {
  stallRefId: 'int',
  name: 'text',
  icon: 'str@getNightStall',
  /** A negative value mirrors the picture. */
  scaleX: 'num',
  level: 'int',
  maxPlayers: 'int',
  /** Kind of stall: 1 for everyone, 2 for a guild, 3 for a single player. */
  stallType: 'int',
  /** Stars of a guild's stall. Attackers have to take all of them, one with each won fight. */
  redStar: 'int',
  /** Position on the street: "x#y". */
  position: 'str',
});

export const kfStallRewardRef = table('KfStallRewardRef', [], {
  stallRefId: 'int>KfStallRef',
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
});
