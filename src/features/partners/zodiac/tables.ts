import { table } from '#data/ref/table';

/** The signs of the sky. Each opens when enough of the one before is complete. */
export const zodiacRef = table('ZodiacRef', 'refId', {
  refId: 'int',
  /** "青龙·东宫": lists show what stands before the dot. */
  name: 'text',
  type: 'int',
  animal: 'text',
  icon: 'str@getZodiacIcon',
  /** So many constellations of the sign before. */
  unlock: 'int',
});

/** A sign's constellation over one country. */
export const zodiacCountryRef = table('ZodiacCountryRef', 'refId', {
  refId: 'int',
  zodiacId: 'int>ZodiacRef',
  country: 'int',
});

/** The stars of a constellation. */
export const zodiacPointRef = table('ZodiacPointRef', ['refId', 'pointRefId'], {
  refId: 'int>ZodiacCountryRef',
  pointRefId: 'int',
  name: 'text',
  /** 1 small, 2 bright. */
  type: 'int',
  effectId: 'int',
  /** "star_level" that must be reached first; star 0 for none. */
  prePointLevel: 'str',
  /** The first one is where its line leads; 0 for nowhere. */
  nextPointRefId: 'ints',
  pos: 'ints',
});

/** All that a star gives at a level, and what the next level costs; nothing at the last one. */
export const zodiacPointEffectRef = table('ZodiacPointEffectRef', ['refId', 'level'], {
  refId: 'int',
  level: 'int',
  effect: 'json',
  cost: 'reward',
});
