import { table } from '#data/ref/table';

/** Who can be fought, one row a fighter. Those of one group fight together, in the order of their index. */
export const enemyRef = table('EnemyRef', 'index', {
  index: 'int',
  groupId: 'int',
  /** Whose picture and name she has. */
  talentId: 'int>TalentRef',
  level: 'int',
  title: 'text',
  /** Of the whole group in its first row, 0 in the others. */
  recommendPower: 'int',
  hp: 'int',
});
