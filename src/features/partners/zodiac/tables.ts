import { table } from '#data/ref/table';

/** Zodiac signs. Each one unlocks when enough constellations of the previous sign are complete. */
export const zodiacRef = table('ZodiacRef', 'refId', {
  refId: 'int',
  /** Lists show only the part before the dot: "青龙" of "青龙·东宫". */
  name: 'text',
  type: 'int',
  animal: 'text',
  icon: 'str@getZodiacIcon',
  /** Number of constellations of the previous sign that must be complete. */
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
  /** 1 = small, 2 = bright. */
  type: 'int',
  effectId: 'int',
  /**
   * Star of the same constellation that unlocks this one, and its required level: "star_level". Star 0 = no
   * requirement.
   */
  prePointLevel: 'str',
  /** The first value is the star to which a line is drawn; 0 = none. */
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
