import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { findActivityTasks, type Tasks } from '#world/kit/activity/tasks';
import { itemVO, mergeGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';

/** Returns the tasks of an activity. If the activity has closed, throws an error that the player sees. */
function requireTasks(player: Player, activityId: string): Tasks {
  const found = findActivityTasks(player, activityId);
  if (!found) throw new Refusal('活动已经结束啦');
  return found;
}

export const requestHandlers: Handlers = {
  [CmdCode.DynamicTaskInfoList]: (player, { activityId, type }) => {
    const tasks = requireTasks(player, activityId);
    return {
      activityId,
      taskInfo: tasks.list(type),
      activeRewardInfo: type.map((one) => tasks.boxes.info(player, one)),
    };
  },
  [CmdCode.DynamicTaskReward]: (player, { activityId, type, taskRefId: id }) => {
    const { board } = requireTasks(player, activityId);
    const taskRefId = id ? [id] : board.ready(player, type);
    const reward = mergeGoods(taskRefId.flatMap((one) => board.claim(player, one))).map(itemVO);
    return { activityId, type, taskRefId, reward };
  },
  [CmdCode.DynamicTaskActiveReward]: (player, { activityId, type, activeRewardRefId }) => {
    const { boxes } = requireTasks(player, activityId);
    const reward = boxes.open(player, type, activeRewardRefId).map(itemVO);
    return { activityId, activeRewardInfo: boxes.info(player, type), reward };
  },
  [CmdCode.DynamicTaskOnceReward]: (player, { activityId, type }) => {
    const { board, boxes } = requireTasks(player, activityId);
    const taskRefId = board.ready(player, type);
    const rewards = taskRefId.flatMap((id) => board.claim(player, id));
    rewards.push(...boxes.ready(player, type).flatMap((id) => boxes.open(player, type, id)));
    return { type, taskRefId, activeRewardInfo: boxes.info(player, type), reward: mergeGoods(rewards).map(itemVO) };
  },
};
