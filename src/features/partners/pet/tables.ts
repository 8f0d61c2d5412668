import { table } from '#data/ref/table';

/** Kinds of pets. Each kind is also an item with the same id. */
export const petRef = table('PetRef', 'refId', {
  refId: 'int@getPetPath',
  name: 'text',
  desc: 'text',
  /** Quality: 1 = green, 2 = blue, 3 = purple, 4 = orange. */
  order: 'int',
  /** Types of the pet's attributes, in the order in which they are shown. */
  attrId: 'ints',
  /** Reward for finding this pet for the first time. */
  activeReward: 'reward',
});

/** Attributes of a pet by level. `cost` is the price of the next level. */
export const petLevelRef = table('PetLevelRef', ['refId', 'level'], {
  refId: 'int>PetRef',
  level: 'int',
  cost: 'reward',
  effect: 'json',
});

/** Soul levels of pets. The `max…` columns limit how much upgrades with soul stones can add to an attribute. */
export const petSoulRef = table('PetSoulRef', ['refId', 'level'], {
  refId: 'int>PetRef',
  level: 'int',
  /** Price of one injection, which raises a random attribute. */
  cost: 'reward',
  /** Price of the next soul level. The pet must also have reached the level `needLevel`. */
  costNext: 'reward',
  needLevel: 'int',
  /** Total that injections have added to each attribute when the pet reaches this soul level. Only for display. */
  effect: 'json',
  maxOperate: 'int',
  maxAtk: 'int',
  maxHP: 'int',
  maxCrit: 'int',
  maxDef: 'int',
});

/** Attributes of a pet by number of stars. `cost` is the price of the next star. */
export const petStarRef = table('PetStarRef', ['refId', 'star'], {
  refId: 'int>PetRef',
  star: 'int',
  cost: 'reward',
  effect: 'json',
});

/** Pages of the pet book. Activating a page requires all its pets, and gives attribute bonuses to all partners. */
export const petBookRef = table('PetBookRef', 'refId', {
  refId: 'int',
  name: 'text',
  petId: 'ints>PetRef',
  effect: 'json',
});
