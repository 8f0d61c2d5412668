import { table } from '#data/ref/table';

export const superFactoryRef = table('SuperFactoryRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Text that is shown while the factory is locked. */
  desc: 'text',
  /** Player level that unlocks the factory. */
  level: 'int>PlayerLevelRef',
  /** Privilege that unlocks the factory at any level. */
  systemPrivilegeRefId: 'int',
  itemBg: 'str@getFactory',
  product1: 'int>ItemRef',
});

/** Output of a complete production. */
export const superFactoryRewardRef = table('SuperFactoryRewardRef', 'index', {
  index: 'int',
  level: 'int',
  product: 'int>ItemRef',
  /** Duration in seconds. */
  time: 'int',
  resources: 'int',
  /** `eSuperFactoryType`. */
  type: 'int',
});

/** Difficulty tiers of raids, by the target's power, and the share of goods to win. */
export const superFactoryPlunderRewardRef = table('SuperFactoryPlunderRewardRef', 'refId', {
  refId: 'int',
  /** Power of the target in ten-thousandths of the player's own: "6000_9000". */
  powerRange: 'str',
  /** Share of the target's production that a raid wins, in ten-thousandths. */
  plunderRewardExt: 'int',
});
