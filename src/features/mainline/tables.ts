import { table } from '#data/ref/table';

/** The levels of the story; a level's id is 100 x chapter + level. */
export const stageRef = table(
  'StageRef',
  { stageRefId: 'int', chapterRefId: 'int', levelId: 'int', nextStageRefId: 'int>StageRef' },
  'stageRefId',
);
