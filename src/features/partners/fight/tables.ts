import { table } from '#data/ref/table';

/** Enemies in battles, one per row. Those with the same `groupId` fight together, in the order of `index`. */
export const enemyRef = table('EnemyRef', 'index', {
  index: 'int',
  groupId: 'int',
  /** Row of `TalentRef` with the enemy's picture and attributes. */
  talentId: 'int>TalentRef',
  level: 'int',
  title: 'text',
  /** Power of the whole group of enemies, stored in the group's first row. 0 in the other rows. */
  recommendPower: 'int',
  hp: 'int',
});
