import { table } from '#data/ref/table';

/** The pets there are. Each is an item under the same id. */
export const petRef = table('PetRef', 'refId', {
  refId: 'int@getPetPath',
  name: 'text',
  desc: 'text',
  /** 1 green to 4 orange. */
  order: 'int',
  /** The attributes it has, in the order in which they are shown. */
  attrId: 'ints',
  /** For having found it. */
  activeReward: 'reward',
});

/** What a pet gives at a level, and what the next one costs. */
export const petLevelRef = table('PetLevelRef', ['refId', 'level'], {
  refId: 'int>PetRef',
  level: 'int',
  cost: 'reward',
  effect: 'json',
});

/** How much soul a pet holds. */
export const petSoulRef = table('PetSoulRef', ['refId', 'level'], {
  refId: 'int>PetRef',
  level: 'int',
  /** Of one injection. */
  cost: 'reward',
  /** Of the next soul level, which waits for a level of the pet. */
  costNext: 'reward',
  needLevel: 'int',
  /** What is told of this soul level. */
  effect: 'json',
  maxOperate: 'int',
  maxAtk: 'int',
  maxHP: 'int',
  maxCrit: 'int',
  maxDef: 'int',
});

/** What a pet gives at a star, and what the next one costs. */
export const petStarRef = table('PetStarRef', ['refId', 'star'], {
  refId: 'int>PetRef',
  star: 'int',
  cost: 'reward',
  effect: 'json',
});

/** Pets that belong together: whoever has found them all makes every partner stronger. */
export const petBookRef = table('PetBookRef', 'refId', {
  refId: 'int',
  name: 'text',
  petId: 'ints>PetRef',
  effect: 'json',
});
