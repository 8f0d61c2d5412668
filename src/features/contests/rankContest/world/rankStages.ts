import { guildContests, playerContests } from '#features/contests/kfContest/world/kfContests';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import type { Player } from '#world/Player';
import { rankContests } from './contests';

/**
 * Finds the stage rewards of a running contest, within one server or across servers. Refuses the request if the contest
 * is over.
 */
function requireStages(player: Player, activityId: string) {
  const running = [...rankContests.runs(player), ...playerContests.runs(player), ...guildContests.runs(player)];
  const run = running.find((one) => one.activityId === activityId);
  if (!run) throw new Refusal('活动已经结束啦');
  return run.stages;
}

export const requestHandlers: Handlers = {
  [CmdCode.RankStageInfo]: (player, { activityId }) => ({
    activityId,
    rewardIds: requireStages(player, activityId).taken,
  }),
  [CmdCode.RankStageReward]: (player, { activityId, rewardId }) => ({
    activityId,
    rewardId,
    reward: requireStages(player, activityId).claim(rewardId),
  }),
  [CmdCode.RankStageAllReward]: (player, { activityId }) => {
    const stages = requireStages(player, activityId);
    const reward = stages.claim();
    return { activityId, reward, rewardIds: stages.taken };
  },
};
