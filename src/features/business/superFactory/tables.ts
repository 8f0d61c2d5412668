import { table } from '#data/ref/table';

export const superFactoryRef = table('SuperFactoryRef', 'refId', {
  refId: 'int',
  name: 'text',
  /** Said of a closed one. */
  desc: 'text',
  /** The player's level that opens it. */
  level: 'int>PlayerLevelRef',
  /** A privilege that opens it on any level. */
  systemPrivilegeRefId: 'int',
  itemBg: 'str@getFactory',
  product1: 'int>ItemRef',
});

/** What a whole production brings. */
export const superFactoryRewardRef = table('SuperFactoryRewardRef', 'index', {
  index: 'int',
  level: 'int',
  product: 'int>ItemRef',
  /** In seconds. */
  time: 'int',
  resources: 'int',
  /** `eSuperFactoryType`. */
  type: 'int',
});

/** How hard a raid is, by the strength of those who are raided, and what it brings. */
export const superFactoryPlunderRewardRef = table('SuperFactoryPlunderRewardRef', 'refId', {
  refId: 'int',
  /** Their power in ten-thousandths of her own: "6000_9000". */
  powerRange: 'str',
  /** The share of their production, in ten-thousandths. */
  plunderRewardExt: 'int',
});
