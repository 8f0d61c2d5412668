import { table } from '#data/ref/table';

/** Floors of the tower, lowest first. Each has rivals (`monsterRefId`), a treasure (`reward`), or both. */
export const climbingRef = table('climbingRef', 'refId', {
  refId: 'int',
  monsterRefId: 'int',
  reward: 'reward',
  title: 'text',
});
