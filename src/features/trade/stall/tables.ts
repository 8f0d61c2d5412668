import { table } from '#data/ref/table';

export const stallRef = table('StallRef', 'stallRefId', {
  stallRefId: 'int',
  stallAreaRefId: 'int>StallAreaRef',
  /** The streets of an area, from 1 on without gaps. */
  stallPage: 'int',
  stallPageName: 'text',
  stallLevel: 'int',
  /** Its place on the street, 1 to 10. */
  rank: 'int',
  /** In a minute. */
  reward: 'reward',
  /** Who looks after it while nobody holds it. */
  groupId: 'int',
  /** What is sold there. */
  icon: 'str@getStallImg@getStallBack',
  stallBG: 'str@getStreetBg',
  /** In which of four ways the places of the street are arranged. */
  stallBGType: 'int',
});

/** A team that she may send out, and what opens it: a level or a VIP level, 0 for neither. */
export const stallTeamRef = table('StallTeamRef', 'stallTeamRefId', {
  stallTeamRefId: 'int',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
});

export const stallAreaRef = table('StallAreaRef', 'stallAreaRefId', {
  stallAreaRefId: 'int@getStallQuarter',
  name: 'text',
  itemRefId: 'int>ItemRef',
  /** The lowest and the highest income: "40~60". */
  rewardLimit: 'str',
  level: 'int>PlayerLevelRef',
  vip: 'int>VipLevelRef',
  /** Partners who come from there earn more. */
  country: 'int',
});

/** On the night market, where the people of several servers meet. */
export const kfStallRef = table('KfStallRef', 'stallRefId', {
  stallRefId: 'int',
  name: 'text',
  icon: 'str@getNightStall',
  /** A negative one mirrors the picture. */
  scaleX: 'num',
  level: 'int',
  maxPlayers: 'int',
  /** 1 for anybody, 2 for a guild, 3 for one person alone. */
  stallType: 'int',
  /** Stars that have to be taken before it falls. */
  redStar: 'int',
  /** "x#y" on the street. */
  position: 'str',
});

export const kfStallRewardRef = table('KfStallRewardRef', [], {
  stallRefId: 'int>KfStallRef',
  minRank: 'int',
  maxRank: 'int',
  reward: 'reward',
});
