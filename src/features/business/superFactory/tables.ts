import { table } from '#data/ref/table';

/** Factories of the player. Each produces a single kind of goods, `product1`. */
export const superFactoryRef = table('SuperFactoryRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Text that tells how to unlock the factory, shown while the factory is locked. */
  desc: 'text',
  /** Player level that unlocks the factory. */
  level: 'int>PlayerLevelRef',
  /** Privilege that unlocks the factory at any level. */
  systemPrivilegeRefId: 'int',
  itemBg: 'str@getFactory',
  product1: 'int>ItemRef',
});

/** Products of the factories, with the amount and duration of a complete production. */
export const superFactoryRewardRef = table('SuperFactoryRewardRef', 'index', {
  index: 'int',
  level: 'int',
  product: 'int>ItemRef',
  /** Duration of the production in seconds. */
  time: 'int',
  resources: 'int',
  /** Description of the output in the production dialog: 1 for "fixed", all other values for "varying". */
  type: 'int',
});

/** Difficulty tiers of raids. The tier depends on the target's power and sets the share of goods to win. */
export const superFactoryPlunderRewardRef = table('SuperFactoryPlunderRewardRef', 'refId', {
  refId: 'int',
  /** Lowest and highest power of the target, in ten-thousandths of the player's power: "6000_9000". */
  powerRange: 'str',
  /** Share of the target's production that a raid wins, in ten-thousandths. */
  plunderRewardExt: 'int',
});
