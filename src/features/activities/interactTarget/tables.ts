import { table } from '#data/ref/table';

/** Goals for players from level 30 on, grouped into stages. The player must finish a stage to see the next one. */
export const interactTargetRef = table('InteractTargetRef', 'id', {
  id: 'int',
  /** Number of the stage (`group`), and position of the goal within the stage (`sort`). */
  group: 'int',
  sort: 'int',
  name: 'text',
  desc: 'text',
  /** Number of times that the player must perform the action in `counts`. */
  count: 'int',
  counts: 'deed',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});
