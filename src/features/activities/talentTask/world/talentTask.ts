import { isFeatureOpen, isFeatureOver, restartFeature } from '#features/town/funcOpen/world/levels';
import { mailRecruitRewards } from '#features/town/task/world/tasks';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdEnumActivityType, CmdTaskType } from '#protocol/net';
import { activity } from '#world/kit/activity/activity';
import { tasks } from '#world/kit/activity/tasks';
import { definePlayerState } from '#world/kit/defineState';
import { ownedCount, tryDeduct } from '#world/kit/goods';
import { toTaskRow } from '#world/kit/tasks';
import type { Player } from '#world/Player';
import { PARTNER_TASK_POINTS } from '../TalentTaskRules';
import { dyActiveRewardRef, dyTalentTaskRef } from '../tables';

const { talentRecruitTask } = eOpenRefId;
const { dynamicTalentType } = CmdTaskType;

/** Level from which bots count as having finished the recruiting tasks of their first week. */
const EXPERIENCED_LEVEL = 16;
const past = definePlayerState(
  'recruitBoard',
  () => ({ isOver: false }),
  ({ record }) => ({ isOver: record.level >= EXPERIENCED_LEVEL }),
);

/**
 * Whether the recruiting tasks of the player's first week have ended. Mails their unclaimed rewards when they end. The
 * result is saved, because the partner task activity opens the same game feature again.
 */
function isBoardOver(player: Player): boolean {
  const own = past(player);
  if (!own.isOver && isFeatureOver(player, talentRecruitTask)) {
    own.isOver = true;
    if (!player.isNeighbour) mailRecruitRewards(player);
  }
  return own.isOver;
}

/** Whether the player still has the first week's recruiting tasks. Partner task activities begin after them. */
export const hasRecruitTasks = (player: Player): boolean =>
  !isBoardOver(player) && isFeatureOpen(player, talentRecruitTask);

activity(
  CmdEnumActivityType.TalentTaskActivity,
  {
    /** Removes points left from the first week's recruiting tasks, and reopens the game feature for partner tasks. */
    begin: (player, { startTime }) => {
      const left = ownedCount(player, PARTNER_TASK_POINTS);
      if (left > 0) tryDeduct(player, [{ id: PARTNER_TASK_POINTS, count: left }]);
      restartFeature(player, talentRecruitTask, startTime);
      return {};
    },
    tasks: tasks({
      rows: (rows) =>
        rows(dyTalentTaskRef).map((row, _, all) => ({
          ...toTaskRow(dynamicTalentType, row),
          after: all.find(({ nextTask }) => nextTask === row.id)?.id,
        })),
      boxes: (rows) => rows(dyActiveRewardRef).map((box) => ({ ...box, type: dynamicTalentType })),
    }),
  },
  { isFor: isBoardOver },
);
