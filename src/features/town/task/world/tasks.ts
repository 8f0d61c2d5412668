import type { ActionName } from '#data/ref/countedActions';
import { getAwayRef, playerIdentityRefTask } from '#data/ref/tables/tables';
import { interactTargetRef } from '#features/activities/interactTarget/tables';
import { PARTNER_TASK_POINTS } from '#features/activities/talentTask/TalentTaskRules';
import { hasRecruitTasks } from '#features/activities/talentTask/world/talentTask';
import { areShopsFull } from '#features/business/building/world/buildings';
import { talentTaskRef } from '#features/partners/talentRecruit/tables';
import { troupe } from '#features/theatre/buildingStar/world/troupeSeason';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { clothesTargetRef } from '#features/wardrobe/dress/tables';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { type Goods, itemVO, mailGoods, mergeGoods, ownedCount, resolveGoods, tryDeduct } from '#world/kit/goods';
import { exhaustedActions, pastActionCounts, recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { newTaskProgress, type OpenedBoxes, TaskBoard, TaskBoxes, type TaskRow, toTaskRow } from '#world/kit/tasks';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { achievementTaskRef, activeRewardRef, dailyTaskRef, mainTaskRef } from '../tables';

/** Actions that the three tasks of each grade (social rank) ask for, in the order of the tasks. */
export const GRADE_TASK_ACTIONS: readonly ActionName[] = ['level', 'hire', 'claim'];

const gradeRows = loadRows(playerIdentityRefTask).map(
  (row): TaskRow => ({
    id: row.id,
    type: CmdTaskType.identityTask,
    what: GRADE_TASK_ACTIONS[row.sort - 1]!,
    goal: row.count,
    rewards: resolveGoods(row.reward),
    when: ({ record }) => record.identityRefId === row.identityRefId,
  }),
);

const recruitTasks = loadRows(talentTaskRef);
const recruitRows = recruitTasks.map(
  (row): TaskRow => ({
    ...toTaskRow(CmdTaskType.talentType, row),
    after: recruitTasks.find(({ nextTask }) => nextTask === row.id)?.id,
  }),
);

const clothesRows = loadRows(clothesTargetRef).map(
  (row): TaskRow => ({
    ...toTaskRow(CmdTaskType.clothesTarget, row),
    when: (player) => isFeatureOpen(player, eOpenRefId.clothesTarget),
  }),
);

const targetRows = loadRows(interactTargetRef).map(
  ({ id, counts: type, count: target, reward }): TaskRow => ({
    ...toTaskRow(CmdTaskType.interactTarget, { id, reward, finishCondition: { type, target } }),
    when: (player) => isFeatureOpen(player, eOpenRefId.interactTarget),
  }),
);

const taskProgress = definePlayerState('tasks', newTaskProgress);

/** Whether no shop has room for another worker. Hiring tasks then count as completed. */
const hasNoRoom = (player: Player): boolean => areShopsFull(player);
const NOTICE_FOR_WORKERS = 200304;

const ways = loadRows(getAwayRef);
/** Whether the player can use the game feature that a main task needs. The theatre can only be used during a season. */
const isFeatureUsable = (player: Player, fnId: number): boolean =>
  isFeatureOpen(player, fnId) && (fnId !== eOpenRefId.BuildingStar || !!troupe.runs(player)[0]?.isOngoing);

const mainRows = [...loadRows(mainTaskRef)]
  .sort((a, b) => a.sort - b.sort)
  .map(
    (row): TaskRow => ({
      ...toTaskRow(CmdTaskType.mainType, row),
      when: (player) => isFeatureUsable(player, ways.get(row.targetLocation)?.jumpClass ?? 0),
      isOver: row.finishCondition.condition === NOTICE_FOR_WORKERS ? hasNoRoom : undefined,
    }),
  );

const dailyRows = loadRows(dailyTaskRef).map(
  (row): TaskRow => ({
    ...toTaskRow(CmdTaskType.dailyType, row),
    when: (player) => isFeatureOpen(player, row.fnId),
    isOver: row.finishCondition.type === 'hire' ? hasNoRoom : undefined,
  }),
);

pastActionCounts.set('claim', (player) => mainRows.filter(({ id }) => taskProgress(player).claimed[id]).length);
exhaustedActions.set('claim', (player) => mainRows.every(({ id }) => taskProgress(player).claimed[id]));

/** Whether the player has claimed all tasks of the current grade (social rank). */
export const areGradeTasksClaimed = (player: Player): boolean =>
  board.list(player, [CmdTaskType.identityTask]).every(({ state }) => state === TaskState.Finished);

const board = new TaskBoard(
  taskProgress,
  [
    ...mainRows,
    ...dailyRows,
    ...loadRows(achievementTaskRef).map((row) => ({
      ...toTaskRow(CmdTaskType.achievementType, row),
      after: row.preTask || undefined,
    })),
    ...gradeRows,
    ...recruitRows.map((row): TaskRow => ({ ...row, when: (player) => hasRecruitTasks(player) })),
    ...clothesRows,
    ...targetRows,
  ],
  (player, taskInfo) => player.tell(CmdCode.TaskInfoVobc, { taskInfo }),
);

const openedBoxes = definePlayerState<OpenedBoxes>('taskBoxes', () => ({}));
const boxes = new TaskBoxes(
  openedBoxes,
  loadRows(activeRewardRef),
  (player, type) => type !== CmdTaskType.talentType || hasRecruitTasks(player),
);

/** Mails the unclaimed rewards of a new player's recruiting tasks. Called once, when these tasks end. */
export function mailRecruitRewards(player: Player): void {
  // `board` hides recruiting tasks after they have ended, so read them from a separate `TaskBoard`.
  const tasks = new TaskBoard(taskProgress, recruitRows, () => {});
  const goods = new TaskBoxes(openedBoxes, loadRows(activeRewardRef)).owed(player, [CmdTaskType.talentType], tasks);
  mailGoods(
    player,
    '招募任务',
    goods.filter(({ id }) => id !== PARTNER_TASK_POINTS),
  );
}

/** Last day on which a login was counted. */
const lastLogin = definePlayerState('taskDay', () => ({ day: -1 }));
/** Day on which the player made the saved progress in daily tasks. */
const dailyTasks = definePlayerState('dailyTasks', (player) => ({ day: lastLogin(player).day }));

/** Action that is recorded when the player claims a task, by the task's id. Other tasks count these actions. */
const claimActions = new Map<number, ActionName>([
  ...mainRows.map(({ id }) => [id, 'claim'] as const),
  ...dailyRows.map(({ id }) => [id, 'claimDaily'] as const),
]);

function claim(player: Player, id: number): readonly Goods[] {
  const reward = board.claim(player, id);
  const what = claimActions.get(id);
  if (what) recordAction(player, what);
  return reward;
}

export const requestHandlers: Handlers = {
  [CmdCode.TaskInfoList]: (player, { type }) => ({
    taskInfo: board.list(player, type),
    activeRewardInfo: type.map((one) => boxes.info(player, one)),
  }),
  [CmdCode.TaskReward]: (player, { type, taskRefId }) => ({
    type,
    taskRefId: [taskRefId],
    reward: claim(player, taskRefId).map(itemVO),
  }),
  [CmdCode.TaskOnceReward]: (player, { type }) => {
    const taskRefId = board.ready(player, type);
    const rewards = taskRefId.flatMap((id) => claim(player, id));
    rewards.push(...boxes.ready(player, type).flatMap((id) => boxes.open(player, type, id)));
    return { type, taskRefId, activeRewardInfo: boxes.info(player, type), reward: mergeGoods(rewards).map(itemVO) };
  },
  [CmdCode.TaskActiveReward]: (player, { type, activeRewardRefId }) => {
    const reward = boxes.open(player, type, activeRewardRefId).map(itemVO);
    return { activeRewardInfo: boxes.info(player, type), reward };
  },
};

const DAILY_POINTS = 100010;
/** Types of tasks that can appear when a game feature is unlocked. */
const UNLOCKABLE_TYPES = [
  CmdTaskType.mainType,
  CmdTaskType.dailyType,
  CmdTaskType.talentType,
  CmdTaskType.clothesTarget,
  CmdTaskType.interactTarget,
];

export function start(world: World): void {
  // Reset daily tasks before the first action of a day is counted. It can happen before the login is counted below: the
  // player has just earned the offline income.
  world.events.on('happened', (player) => {
    const day = world.clock.dayOf();
    if (dailyTasks(player).day === day) return;
    dailyTasks(player).day = day;
    board.reset(player, CmdTaskType.dailyType);
    delete openedBoxes(player)[CmdTaskType.dailyType];
    tryDeduct(player, [{ id: DAILY_POINTS, count: ownedCount(player, DAILY_POINTS) }]);
  });
  board.start(world);
  const countLogin = (player: Player): void => {
    const day = world.clock.dayOf();
    if (lastLogin(player).day === day) return;
    lastLogin(player).day = day;
    recordAction(player, 'login');
    recordAction(player, 'loginTotalDay');
  };
  world.events.on('entered', (player) => {
    board.catchUp(player, [CmdTaskType.mainType, CmdTaskType.achievementType]);
    countLogin(player);
  });
  // Send the tasks again: new ones can appear when the player reaches a level or unlocks a game feature.
  const tellTasks = (player: Player): void =>
    player.tell(CmdCode.TaskInfoVobc, { taskInfo: board.list(player, UNLOCKABLE_TYPES) });
  world.events.on('rose', tellTasks).on('opened', tellTasks);
  world.clock.each('day', () => {
    for (const player of world.online()) countLogin(player);
  });
}
