import type { RowOf } from '#data/ref/table';
import { playerIdentityRefTask } from '#data/ref/tables/tables';
import { clothesTargetRef } from '#features/dress/tables';
import { talentTaskRef } from '#features/talentRecruit/tables';
import { achievementTaskRef, activeRewardRef, dailyTaskRef, mainTaskRef } from '#features/task/tables';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import { type CmdTaskActiveRewardInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { type Handlers, Refusal } from '../handlers';
import { type Goods, goodsOf, grant, itemVO, joined, owned, pay } from '../kit/goods';
import { happened } from '../kit/happened';
import { remember } from '../kit/remember';
import { tableOf } from '../kit/tables';
import { TaskBoard, type TaskRow } from '../kit/tasks';
import type { Player } from '../Player';
import type { World } from '../world';
import { isFunctionOpen } from './levels';

type Row = Pick<RowOf<typeof dailyTaskRef>, 'id' | 'finishCondition' | 'reward'>;

const rowOf = (type: CmdTaskType, { id, finishCondition, reward }: Row): TaskRow => ({
  id,
  type,
  what: finishCondition.type,
  subject: finishCondition.condition,
  goal: finishCondition.target,
  rewards: goodsOf(reward),
});

/** What the three tasks of each grade count, in their order. */
const GRADE_GOALS = ['level', 'hire', 'claim'];

const gradeRows = tableOf(playerIdentityRefTask).map(
  (row): TaskRow => ({
    id: row.id,
    type: CmdTaskType.identityTask,
    what: GRADE_GOALS[row.sort - 1] ?? '',
    goal: row.count,
    rewards: goodsOf(row.reward),
    when: ({ record }) => record.identityRefId === row.identityRefId,
  }),
);

const recruitTasks = tableOf(talentTaskRef);
const recruitRows = recruitTasks.map(
  (row): TaskRow => ({
    ...rowOf(CmdTaskType.talentType, row),
    after: recruitTasks.find(({ nextTask }) => nextTask === row.id)?.id,
    when: (player) => isFunctionOpen(player, eOpenRefId.talentRecruitTask),
  }),
);

const clothesRows = tableOf(clothesTargetRef).map(
  (row): TaskRow => ({
    ...rowOf(CmdTaskType.clothesTarget, row),
    when: (player) => isFunctionOpen(player, eOpenRefId.clothesTarget),
  }),
);

/** Every task of the player's grade is done and claimed. */
export const isGradeDone = (player: Player): boolean =>
  board.list(player, [CmdTaskType.identityTask]).every(({ state }) => state === TaskState.Finished);

const board = new TaskBoard(
  'tasks',
  [
    ...[...tableOf(mainTaskRef)].sort((a, b) => a.sort - b.sort).map((row) => rowOf(CmdTaskType.mainType, row)),
    ...tableOf(dailyTaskRef).map((row) => ({
      ...rowOf(CmdTaskType.dailyType, row),
      when: (player: Player) => isFunctionOpen(player, row.fnId),
    })),
    ...tableOf(achievementTaskRef).map((row) => ({
      ...rowOf(CmdTaskType.achievementType, row),
      after: row.preTask || undefined,
    })),
    ...gradeRows,
    ...recruitRows,
    ...clothesRows,
  ],
  (player, taskInfo) => player.tell(CmdCode.TaskInfoVobc, { taskInfo }),
);

/** The boxes that open at so many points of a kind of task. */
const boxes = tableOf(activeRewardRef);

type Taken = Partial<Record<CmdTaskType, number[]>>;
const taken = remember<Taken>('taskBoxes', () => ({}));
const today = remember('taskDay', () => ({ day: -1 }));

const boxInfo = (player: Player, type: CmdTaskType): Body<CmdTaskActiveRewardInfoVO> => ({
  type,
  activeRewardRefId: taken(player)[type] ?? [],
});

function canOpen(player: Player, type: CmdTaskType, id: number): boolean {
  const box = boxes.get(id);
  const points = goodsOf(box?.needActive ?? '');
  return (
    box?.type === type &&
    !taken(player)[type]?.includes(id) &&
    points.every((point) => owned(player, point.id) >= point.count)
  );
}

function openBox(player: Player, type: CmdTaskType, id: number): readonly Goods[] {
  if (!canOpen(player, type, id)) throw new Refusal('这份奖励现在不能领');
  taken(player)[type] = [...(taken(player)[type] ?? []), id];
  const reward = goodsOf(boxes.get(id)!.reward);
  grant(player, reward);
  return reward;
}

/** Claims that other tasks count. */
const CLAIMS: Partial<Record<CmdTaskType, string>> = {
  [CmdTaskType.mainType]: 'claim',
  [CmdTaskType.dailyType]: 'claimDaily',
};

function claim(player: Player, type: CmdTaskType, id: number): readonly Goods[] {
  const reward = board.claim(player, id);
  const what = CLAIMS[type];
  if (what) happened(player, what);
  return reward;
}

export const handlers: Handlers = {
  [CmdCode.TaskInfoList]: (player, { type }) => ({
    taskInfo: board.list(player, type),
    activeRewardInfo: type.map((one) => boxInfo(player, one)),
  }),
  [CmdCode.TaskReward]: (player, { type, taskRefId }) => ({
    type,
    taskRefId: [taskRefId],
    reward: claim(player, type, taskRefId).map(itemVO),
  }),
  [CmdCode.TaskOnceReward]: (player, { type }) => {
    const taskRefId = board.ready(player, type);
    const rewards = taskRefId.flatMap((id) => claim(player, type, id));
    const full = boxes.map((box) => box.activeRewardRefId).filter((id) => canOpen(player, type, id));
    rewards.push(...full.flatMap((id) => openBox(player, type, id)));
    return { type, taskRefId, activeRewardInfo: boxInfo(player, type), reward: joined(rewards).map(itemVO) };
  },
  [CmdCode.TaskActiveReward]: (player, { type, activeRewardRefId }) => {
    const reward = openBox(player, type, activeRewardRefId).map(itemVO);
    return { activeRewardInfo: boxInfo(player, type), reward };
  },
};

const DAILY_POINTS = 100010;

export function start(world: World): void {
  board.start(world);
  const beginDay = (player: Player): void => {
    board.reset(player, CmdTaskType.dailyType);
    delete taken(player)[CmdTaskType.dailyType];
    pay(player, [{ id: DAILY_POINTS, count: owned(player, DAILY_POINTS) }]);
    happened(player, 'login');
    happened(player, 'loginTotalDay');
  };
  const refresh = (player: Player): void => {
    const day = world.clock.dayOf();
    if (today(player).day === day) return;
    today(player).day = day;
    beginDay(player);
  };
  world.events.on('entered', refresh);
  world.clock.each('day', () => {
    for (const player of world.online()) refresh(player);
  });
}
