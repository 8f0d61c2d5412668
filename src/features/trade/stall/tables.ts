import { table } from '#data/ref/table';

/** Stalls on the streets. The stalls of the night market are in `kfStallRef`. */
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
  /** Picture of the goods that the stall sells. If empty, chosen by the stall's area and position. */
  icon: 'str@getStallImg@getStallBack',
  stallBG: 'str@getStreetBg',
  /** Number of the arrangement in which the stalls are placed on the street, from 1 to 4. */
  stallBGType: 'int',
});

/** Teams of partners for the stalls. Reaching the level or the VIP level unlocks a team; 0 disables a condition. */
export const stallTeamRef = table('StallTeamRef', 'stallTeamRefId', {
  stallTeamRefId: 'int',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
});

/** Areas with streets of stalls, unlocked by the player's level or VIP level. */
export const stallAreaRef = table('StallAreaRef', 'stallAreaRefId', {
  stallAreaRefId: 'int@getStallQuarter',
  name: 'text',
  itemRefId: 'int>ItemRef',
  /** Lowest and highest income per minute: "40~60". */
  rewardLimit: 'str',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
  /** Partners from this country increase their team's income at the area's stalls. */
  country: 'int',
});

/** Stalls of the night market, on which players of several servers compete. */
export const kfStallRef = table('KfStallRef', 'stallRefId', {
  stallRefId: 'int',
  name: 'text',
  icon: 'str@getNightStall',
  /** Horizontal scale of the stall's picture. A negative value mirrors the picture. */
  scaleX: 'num',
  level: 'int',
  maxPlayers: 'int',
  /** Kind of stall: 1 for everyone, 2 for a guild, 3 for a single player. */
  stallType: 'int',
  /** Number of stars of a guild's stall: the number of fights that attackers must win to take the stall. */
  redStar: 'int',
  /** Position on the night market in pixels: "x#y". */
  position: 'str',
});

/** Income per minute at night market stalls. At guilds' stalls, the income depends on the rank of the place. */
export const kfStallRewardRef = table('KfStallRewardRef', [], {
  stallRefId: 'int>KfStallRef',
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
});
