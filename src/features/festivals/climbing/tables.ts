import { table } from '#data/ref/table';

/** The floors of the tower, from its foot. Somebody has to be beaten there, or there is a treasure, or both. */
export const climbingRef = table('climbingRef', 'refId', {
  refId: 'int',
  monsterRefId: 'int',
  reward: 'reward',
  title: 'text',
});
