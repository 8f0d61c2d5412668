import { table } from '#data/ref/table';

/** Goals in stages for players from level 30 on. The player works on one stage at a time. */
export const interactTargetRef = table('InteractTargetRef', 'id', {
  id: 'int',
  /** Stage, and position within it. */
  group: 'int',
  sort: 'int',
  name: 'text',
  desc: 'text',
  /** Required number of the action that `counts` names. */
  count: 'int',
  counts: 'deed',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});
