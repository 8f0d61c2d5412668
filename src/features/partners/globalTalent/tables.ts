import { table } from '#data/ref/table';

/** Cities where the player can befriend people. A soulmate looks after each city. */
export const globalTalentCityRef = table('GlobalTalentCityRef', 'refId', {
  refId: 'int',
  name: 'text',
  desc: 'text',
  /** Name of the soulmate who looks after the city. */
  master: 'text',
  soulMateRefId: 'int>SoulmateRef',
  /** Player level that unlocks the city. */
  unlockLevelRefId: 'int>PlayerLevelRef',
});

/** People that the player can befriend in a city. Requires the intimacy `soulMateIntimacy` with the city's soulmate. */
export const globalTalentRef = table('GlobalTalentRef', 'talentRefId', {
  talentRefId: 'int>TalentRef',
  cityRefId: 'int>GlobalTalentCityRef',
  sort: 'int',
  soulMateIntimacy: 'int',
});

/** Friendship levels 1 to 5 of each person in the cities. */
export const globalTalentLevelRef = table('GlobalTalentLevelRef', ['refId', 'talentRefId'], {
  refId: 'int',
  talentRefId: 'int>GlobalTalentRef',
  /** Total intimacy that the level requires. */
  targetIntimacy: 'int',
  /** Number of gifts that the friend accepts per day at this friendship level. */
  strengthLimit: 'int',
  levelReward: 'reward',
  /** Friend's thanks for a gift. `desc1` is the player's answer, if any. */
  desc: 'text',
  desc1: 'text',
});
