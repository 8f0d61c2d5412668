import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { FunctionOpenRefMgr, GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { NetRefusal } from '#framework/net/NetRefusal';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerVO, CmdTaskType, TaskState } from '#protocol/net';
import { addAfterHandlers } from '#tests/driver/addAfterHandlers';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { MainTaskDialogUI } from '#ui/task/MainTaskDialog';
import { taskRewardHandlers } from './after';
import { MainTaskTipMgr } from './MainTaskTipMgr';
import { nextGoal } from './nextGoal';
import { TaskProxy } from './TaskProxy';
import { DailyTaskRefMgr } from './TaskRefs';
import { MainTaskView } from './view/MainTaskView';
import { taskRewardBox } from './view/taskRewardBox';

const { dailyType, achievementType, mainType, identityTask } = CmdTaskType;
const { Accepted, Achieved, Finished } = TaskState;
const [MONEY, DAILY_POINT] = [100001, 100010];

let server: FakeServer;
const tips = vi.spyOn(UIHelper, 'showTipsItemRewards').mockImplementation(() => {});

const task = (type: CmdTaskType, taskRefId: number, state: TaskState, progress = 0) => ({
  type,
  taskRefId,
  state,
  progress,
});
const tell = (...taskInfo: ReturnType<typeof task>[]) => server.tell(CmdCode.TaskInfoVobc, { taskInfo });
const ids = (type: CmdTaskType) => TaskProxy.re.getTaskInfoList(type).map(({ taskRefId }) => taskRefId);

beforeAll(async () => {
  await setUpViews();
  addAfterHandlers(taskRewardHandlers);
});
beforeEach(() => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([ItemProxy, BagProxy, TaskProxy]);
  tips.mockClear();
});

it('replaces only tasks of the requested types when tasks are reloaded', async () => {
  tell(task(dailyType, 20101, Accepted), task(achievementType, 30101, Accepted));
  server.answer(CmdCode.TaskInfoList, () => Promise.reject(new NetRefusal(1)));
  await expect(TaskProxy.re.requestTaskInfoByType([dailyType])).rejects.toBeDefined();
  expect(ids(dailyType)).toEqual([20101]);
  server.answer(CmdCode.TaskInfoList, { taskInfo: [task(dailyType, 20102, Accepted)] });
  await TaskProxy.re.requestTaskInfoByType([dailyType]);
  await TaskProxy.re.requestTaskInfoByType([dailyType]);
  expect([ids(dailyType), ids(achievementType)]).toEqual([[20102], [30101]]);
});

it('removes a claimed main task and continues with the next one', () => {
  tell(task(mainType, 1, Accepted));
  tell(task(mainType, 1, Achieved, 1));
  expect(TaskProxy.re.getFirstMainTask()).toMatchObject({ taskRefId: 1, state: Achieved });
  tell(task(mainType, 1, Finished, 1), task(mainType, 2, Accepted));
  expect(ids(mainType)).toEqual([2]);
});

it('reloads the main task at midnight', async () => {
  tell(task(mainType, 1901, Accepted));
  server.answer(CmdCode.TaskInfoList, { taskInfo: [task(mainType, 1150, Accepted)] });
  await TaskProxy.re.dealOClock();
  expect(ids(mainType)).toEqual([1150]);
});

it('shows a progress tip only once if the server repeats the same progress', async () => {
  const tip = vi.spyOn(UIHelper, 'showTopTips').mockImplementation(() => {});
  MainTaskTipMgr.it.init();
  for (const step of [1, 1, 2]) tell(task(mainType, 2, Accepted, step));
  await driver.advance(500);
  expect(tip).toHaveBeenCalledTimes(2);
});

it('drops a queued progress tip if its task has been claimed', async () => {
  const tip = vi.spyOn(UIHelper, 'showTopTips').mockImplementation(() => {});
  tip.mockClear();
  MainTaskTipMgr.it.init();
  const waits = vi.spyOn(ViewMgr.it, 'getMediator').mockReturnValue({} as never);
  tell(task(mainType, 1, Achieved, 1));
  waits.mockRestore();
  tell(task(mainType, 1, Finished, 1), task(mainType, 2, Accepted));
  EventCenter.event(NotifyName.MAIN_TASK_SHOW_TIPS);
  await driver.advance(500);
  expect(tip).not.toHaveBeenCalled();
});

it('detects claimable daily tasks and reward boxes', async () => {
  const calls = () => TaskProxy.re.hasReward(dailyType);
  expect(calls()).toBe(false);
  tell(task(dailyType, 20101, Achieved));
  expect(calls()).toBe(true);
  tell(task(dailyType, 20101, Finished));
  ItemProxy.re.setItemNum(DAILY_POINT, 20);
  expect(calls()).toBe(true);
  server.answer(CmdCode.TaskActiveReward, { activeRewardInfo: { type: dailyType, activeRewardRefId: [1] } });
  await TaskProxy.re.requestTaskActiveReward(dailyType, 1);
  expect(calls()).toBe(false);
});

it('finds a name for every possible reward of the daily reward boxes', () => {
  const boxes = TaskProxy.re.getPhaseRewardRefs(dailyType).map((row) => taskRewardBox(dailyType, row));
  expect(boxes.flatMap(({ rewards }) => rewards).filter(({ itemName }) => !itemName)).toEqual([]);
});

it('has a navigation target for every daily task', () => {
  const hidden = DailyTaskRefMgr.it.getAllRefs().filter(({ targetLocation }) => {
    const way = GetAwayRefMgr.it.getGetAwayRefById(targetLocation);
    return !FunctionOpenRefMgr.it.getFunctionOpenRefById(way?.jumpClass ?? 0);
  });
  expect(hidden).toEqual([]);
});

it('hides task points when the rewards of a claimed task are shown', async () => {
  tell(task(dailyType, 20101, Achieved));
  const reward = [
    { itemRefId: DAILY_POINT, count: 10 },
    { itemRefId: MONEY, count: 500 },
  ];
  server.answer(CmdCode.TaskReward, { type: dailyType, taskRefId: [20101], reward });
  await TaskProxy.re.requestTaskReward(dailyType, 20101);
  expect(tips.mock.calls.flat(2)).toMatchObject([{ itemRefId: MONEY, count: 500 }]);
  expect(TaskProxy.re.getTaskInfo(dailyType, 20101)!.state).toBe(Finished);
});

it('claims a main task only once if the button is tapped twice', async () => {
  tell(task(mainType, 1, Achieved, 1));
  await driver.open('MainTaskDialogView');
  await driver.settle();
  const { btnGO, lbDesc, lbTarget } = ViewMgr.it.getTop()!.ui as MainTaskDialogUI;
  const first = lbDesc.text;
  let answer = (): void => {};
  server.answer(
    CmdCode.TaskReward,
    () => new Promise((resolve) => (answer = () => resolve({ type: mainType, taskRefId: [1] }))),
  );
  await driver.tap('btnGO');
  await driver.tap('btnGO');
  expect([server.asked.length, btnGO.label, Global.isContinuationTask]).toEqual([1, '领取', true]);
  tell(task(mainType, 1, Finished, 1), task(mainType, 2, Accepted, 2));
  answer();
  await driver.settle();
  expect([btnGO.label, lbTarget.text, Global.isContinuationTask]).toEqual(['前往', '2/3', false]);
  expect(lbDesc.text).not.toBe(first);
});

it('closes the main task dialog after the last main task has been claimed', async () => {
  tell(task(mainType, 1, Achieved, 1));
  await driver.open('MainTaskDialogView');
  await driver.settle();
  server.answer(CmdCode.TaskReward, () => {
    tell(task(mainType, 1, Finished, 1));
    return { type: mainType, taskRefId: [1] };
  });
  await driver.tap('btnGO');
  await driver.settle();
  expect(driver.views()).toEqual([]);
});

it('closes the main task dialog if there is no main task', async () => {
  await driver.open('MainTaskDialogView');
  await driver.settle();
  expect(driver.views()).toEqual([]);
});

it('retries claiming all completed main tasks if the server is busy', async () => {
  GlobalData.player = new PlayerData(new CmdPlayerVO({ sweepTaskFlag: true }));
  const bar = new MainTaskView();
  server.answer(CmdCode.TaskMainSweep, () => Promise.reject(new NetRefusal(1)));
  await driver.tap('btnConfirm');
  await driver.settle();
  server.answer(CmdCode.TaskMainSweep, {});
  await driver.advance(30_000);
  expect(server.askedFor(CmdCode.TaskMainSweep)).toEqual([{ sweep: true }, { sweep: true }]);
  bar.destroy();
  GlobalData.dispose();
});

it('shows a grade task, then a money target, when no main task is left', async () => {
  const due = () => nextGoal()?.text;
  server.answer(CmdCode.DollarRewardInfo, { refId: 2, progress: 1 });
  await TaskProxy.re.sendDollarRewardInfo();
  tell(task(mainType, 1, Accepted), task(identityTask, 101, Finished), task(identityTask, 102, Accepted, 4));
  expect(due()).toBe('让霓裳坊开张');
  tell(task(mainType, 1, Finished));
  expect(nextGoal()).toMatchObject({ text: '雇佣伙计 10 名', progress: '4/10', isReady: false });
  tell(task(identityTask, 102, Finished));
  expect(due()).toBe('累计赚到 10 万银票');
});
