import { table } from '#data/ref/table';

/** Goals of who has come this far, stage by stage. */
export const interactTargetRef = table('InteractTargetRef', 'id', {
  id: 'int',
  /** The stage, and the place in it. */
  group: 'int',
  sort: 'int',
  name: 'text',
  desc: 'text',
  /** So much of what `counts` names. */
  count: 'int',
  counts: 'deed',
  reward: 'reward',
  targetLocation: 'str>GetAwayRef',
});
