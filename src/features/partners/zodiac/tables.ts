import { table } from '#data/ref/table';

/** Zodiac signs. Each one unlocks when enough constellations of the previous sign are complete. */
export const zodiacRef = table('ZodiacRef', 'refId', {
  refId: 'int',
  /** Lists show only the part before the dot: "青龙" of "青龙·东宫". */
  name: 'text',
  type: 'int',
  animal: 'text',
  icon: 'str@getZodiacIcon',
  /** Number of constellations in the previous sign that must be complete to unlock this sign. */
  unlock: 'int',
});

/** Constellations, one for each sign and country. */
export const zodiacCountryRef = table('ZodiacCountryRef', 'refId', {
  refId: 'int',
  zodiacId: 'int>ZodiacRef',
  country: 'int',
});

/** Stars of each constellation. */
export const zodiacPointRef = table('ZodiacPointRef', ['refId', 'pointRefId'], {
  refId: 'int>ZodiacCountryRef',
  pointRefId: 'int',
  name: 'text',
  /** Kind of star: 1 = small, 2 = bright. */
  type: 'int',
  effectId: 'int',
  /**
   * Requirement that unlocks the star: another star of the constellation and the level that it must reach, as
   * "star_level". Star 0 = no requirement.
   */
  prePointLevel: 'str',
  /** Next star of the constellation, to which a line is drawn; 0 = none. Only the first value is used. */
  nextPointRefId: 'ints',
  pos: 'ints',
});

/** Total bonus of a star at each level, and the price of the next level (empty at the last one). */
export const zodiacPointEffectRef = table('ZodiacPointEffectRef', ['refId', 'level'], {
  refId: 'int',
  level: 'int',
  effect: 'json',
  cost: 'reward',
});
