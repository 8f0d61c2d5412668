import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '../handlers';
import { isOngoing } from '../kit/activities';
import { tasksOf } from '../kit/activityTasks';
import { itemVO, joined } from '../kit/goods';
import type { Player } from '../Player';
import type { World } from '../world';

/** What was done in time can be claimed until the activity closes. */
function tasksIn(player: Player, activityId: string) {
  const found = tasksOf(player).find(({ run }) => run.activityId === activityId);
  if (!found) throw new Refusal('活动已经结束啦');
  return found;
}

export const handlers: Handlers = {
  [CmdCode.DynamicTaskInfoList]: (player, { activityId, type }) => {
    const { board, boxes } = tasksIn(player, activityId);
    return {
      activityId,
      taskInfo: board.list(player, type),
      activeRewardInfo: type.map((one) => boxes.info(player, one)),
    };
  },
  [CmdCode.DynamicTaskReward]: (player, { activityId, type, taskRefId: id }) => {
    const { board } = tasksIn(player, activityId);
    const taskRefId = id ? [id] : board.ready(player, type);
    const reward = joined(taskRefId.flatMap((one) => board.claim(player, one))).map(itemVO);
    return { activityId, type, taskRefId, reward };
  },
  [CmdCode.DynamicTaskActiveReward]: (player, { activityId, type, activeRewardRefId }) => {
    const { boxes } = tasksIn(player, activityId);
    const reward = boxes.open(player, type, activeRewardRefId).map(itemVO);
    return { activityId, activeRewardInfo: boxes.info(player, type), reward };
  },
  [CmdCode.DynamicTaskOnceReward]: (player, { activityId, type }) => {
    const { board, boxes } = tasksIn(player, activityId);
    const taskRefId = board.ready(player, type);
    const rewards = taskRefId.flatMap((id) => board.claim(player, id));
    rewards.push(...boxes.ready(player, type).flatMap((id) => boxes.open(player, type, id)));
    return { type, taskRefId, activeRewardInfo: boxes.info(player, type), reward: joined(rewards).map(itemVO) };
  },
};

export function start(world: World): void {
  world.events.on('happened', (player, what, count, subject) => {
    for (const { run, board } of tasksOf(player)) {
      if (isOngoing(player, run)) board.move(player, what, count, subject);
    }
  });
}
