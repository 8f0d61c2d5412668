import { isFunctionOpen, isFunctionOver, openAgain } from '#features/town/funcOpen/world/levels';
import { endRecruitBoard } from '#features/town/task/world/tasks';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdEnumActivityType, CmdTaskType } from '#protocol/net';
import { activity } from '#world/kit/activity/activity';
import { tasks } from '#world/kit/activity/tasks';
import { definePlayerState } from '#world/kit/defineState';
import { ownedCount, tryDeduct } from '#world/kit/goods';
import { taskOf } from '#world/kit/tasks';
import type { Player } from '#world/Player';
import { TASK_POINTS } from '../TalentTaskRules';
import { dyActiveRewardRef, dyTalentTaskRef } from '../tables';

const { talentRecruitTask } = eOpenRefId;
const { dynamicTalentType } = CmdTaskType;

/** By then the first week of recruiting has passed. */
const GROWN = 16;
const past = definePlayerState(
  'recruitBoard',
  () => ({ isOver: false }),
  ({ record }) => ({ isOver: record.level >= GROWN }),
);

/** Once over, for good: the function opens again for the activity. */
function isBoardOver(player: Player): boolean {
  const own = past(player);
  if (!own.isOver && isFunctionOver(player, talentRecruitTask)) {
    own.isOver = true;
    if (!player.isNeighbour) endRecruitBoard(player);
  }
  return own.isOver;
}

/** The tasks of her first days of recruiting. They count the same points as the activity, which waits for their end. */
export const hasRecruitBoard = (player: Player): boolean =>
  !isBoardOver(player) && isFunctionOpen(player, talentRecruitTask);

activity(
  CmdEnumActivityType.TalentTaskActivity,
  {
    /** The board of her first days is over, and what is left of its points with it. */
    begin: (player, { startTime }) => {
      const left = ownedCount(player, TASK_POINTS);
      if (left > 0) tryDeduct(player, [{ id: TASK_POINTS, count: left }]);
      openAgain(player, talentRecruitTask, startTime);
      return {};
    },
    tasks: tasks({
      rows: (rows) =>
        rows(dyTalentTaskRef).map((row, _, all) => ({
          ...taskOf(dynamicTalentType, row),
          after: all.find(({ nextTask }) => nextTask === row.id)?.id,
        })),
      boxes: (rows) => rows(dyActiveRewardRef).map((box) => ({ ...box, type: dynamicTalentType })),
    }),
  },
  { isFor: isBoardOver },
);
