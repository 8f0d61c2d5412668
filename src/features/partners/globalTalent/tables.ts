import { table } from '#data/ref/table';

export const globalTalentCityRef = table('GlobalTalentCityRef', 'refId', {
  refId: 'int',
  name: 'text',
  desc: 'text',
  /** Who looks after the city. */
  master: 'text',
  soulMateRefId: 'int>SoulmateRef',
  /** The player's level that opens it. */
  unlockLevelRefId: 'int>PlayerLevelRef',
});

/** Who can be befriended in a city, once its soulmate is near enough. */
export const globalTalentRef = table('GlobalTalentRef', 'talentRefId', {
  talentRefId: 'int>TalentRef',
  cityRefId: 'int>GlobalTalentCityRef',
  sort: 'int',
  soulMateIntimacy: 'int',
});

/** Levels of a friendship, from 1 to 5. */
export const globalTalentLevelRef = table('GlobalTalentLevelRef', ['refId', 'talentRefId'], {
  refId: 'int',
  talentRefId: 'int>GlobalTalentRef',
  /** In all. */
  targetIntimacy: 'int',
  /** Gifts a day. */
  strengthLimit: 'int',
  levelReward: 'reward',
  /** What is said to a gift, and what the player may answer. */
  desc: 'text',
  desc1: 'text',
});
