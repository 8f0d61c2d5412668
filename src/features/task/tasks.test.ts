import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NetRefusal } from '#framework/net/NetRefusal';
import { SocketMgr } from '#framework/net/SocketMgr';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdItemVO, CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import type { MainTaskDialogUI } from '#ui/task/MainTaskDialog';
import { driver } from '../../../tests/driver/headless';
import { openStage } from '../../../tests/driver/screens';
import { TaskProxy } from './TaskProxy';

const { dailyType, achievementType, mainType } = CmdTaskType;
const { Accepted, Achieved, Finished } = TaskState;
const [MONEY, DAILY_POINT] = [100001, 100010];

const broadcast = new Map<number, (message: object) => void>();
const send = vi.fn<(code: number, body: object) => Promise<object>>();
const tips = vi.spyOn(UIHelper, 'showTipsItemRewards').mockImplementation(() => {});

const task = (type: CmdTaskType, taskRefId: number, state: TaskState, progress = 0) =>
  new CmdTaskInfoVO({ type, taskRefId, state, progress });
const tell = (...taskInfo: CmdTaskInfoVO[]) => broadcast.get(CmdCode.TaskInfoVobc)!({ taskInfo });
const ids = (type: CmdTaskType) => TaskProxy.re.getTaskInfoList(type).map(({ taskRefId }) => taskRefId);
const items = (...goods: { itemRefId: number; count: number }[]) => goods.map((one) => new CmdItemVO(one));

beforeAll(async () => {
  vi.spyOn(SocketMgr.it, 'on').mockImplementation(
    (code, target, handler) => void broadcast.set(code, handler.bind(target)),
  );
  vi.spyOn(SocketMgr.it, 'send').mockImplementation(((code: number, body: object) => send(code, body)) as never);
  await openStage();
  registerProxies([ItemProxy, BagProxy]);
});
beforeEach(() => {
  ViewMgr.it.popAll();
  registerProxies([TaskProxy]);
  tips.mockClear();
  send.mockReset();
});

it('replaces only the types that were asked for, and only when they are answered', async () => {
  tell(task(dailyType, 20101, Accepted), task(achievementType, 30101, Accepted));
  send.mockRejectedValueOnce(new NetRefusal(1));
  await expect(TaskProxy.re.requestTaskInfoByType([dailyType])).rejects.toBeDefined();
  expect(ids(dailyType)).toEqual([20101]);
  send.mockResolvedValue({ taskInfo: [task(dailyType, 20102, Accepted)], activeRewardInfo: [] });
  await TaskProxy.re.requestTaskInfoByType([dailyType]);
  await TaskProxy.re.requestTaskInfoByType([dailyType]);
  expect([ids(dailyType), ids(achievementType)]).toEqual([[20102], [30101]]);
});

it('follows the main line: what is finished leaves, and the next one is the current task', () => {
  tell(task(mainType, 1, Accepted));
  tell(task(mainType, 1, Achieved, 1));
  expect(TaskProxy.re.getFirstMainTask()).toMatchObject({ taskRefId: 1, state: Achieved });
  tell(task(mainType, 1, Finished, 1), task(mainType, 2, Accepted));
  expect(ids(mainType)).toEqual([2]);
});

it('calls for the player while a task or a box can be claimed', async () => {
  const calls = () => TaskProxy.re.hasReward(dailyType);
  expect(calls()).toBe(false);
  tell(task(dailyType, 20101, Achieved));
  expect(calls()).toBe(true);
  tell(task(dailyType, 20101, Finished));
  ItemProxy.re.setItemNum(DAILY_POINT, 20);
  expect(calls()).toBe(true);
  send.mockResolvedValue({ activeRewardInfo: { type: dailyType, activeRewardRefId: [1] }, reward: [] });
  await TaskProxy.re.requestTaskActiveReward(dailyType, 1);
  expect(calls()).toBe(false);
});

it('tells of a reward without its points, and marks the task', async () => {
  tell(task(dailyType, 20101, Achieved));
  const reward = items({ itemRefId: DAILY_POINT, count: 10 }, { itemRefId: MONEY, count: 500 });
  send.mockResolvedValue({ type: dailyType, taskRefId: [20101], reward });
  await TaskProxy.re.requestTaskReward(dailyType, 20101);
  expect(tips.mock.calls.flat(2)).toMatchObject([{ itemRefId: MONEY, count: 500 }]);
  expect(TaskProxy.re.getTaskInfo(dailyType, 20101)!.state).toBe(Finished);
});

it('claims once, however often the button is tapped, and shows the next task', async () => {
  tell(task(mainType, 1, Achieved, 1));
  await driver.open('MainTaskDialogView');
  await driver.settle();
  const { btnGO, lbDesc, lbTarget } = ViewMgr.it.getTop()!.ui as MainTaskDialogUI;
  const first = lbDesc.text;
  let answer = (_: object): void => {};
  send.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await driver.tap('btnGO');
  await driver.tap('btnGO');
  expect([send.mock.calls.length, btnGO.label, Global.isContinuationTask]).toEqual([1, '领取', true]);
  tell(task(mainType, 1, Finished, 1), task(mainType, 2, Accepted, 2));
  answer({ type: mainType, taskRefId: [1], reward: [] });
  await driver.settle();
  expect([btnGO.label, lbTarget.text, Global.isContinuationTask]).toEqual(['前往', '2/3', false]);
  expect(lbDesc.text).not.toBe(first);
});

it('leaves with the last main task', async () => {
  tell(task(mainType, 1, Achieved, 1));
  await driver.open('MainTaskDialogView');
  await driver.settle();
  send.mockImplementation(async () => {
    tell(task(mainType, 1, Finished, 1));
    return { type: mainType, taskRefId: [1], reward: [] };
  });
  await driver.tap('btnGO');
  await driver.settle();
  expect(driver.views()).toEqual([]);
});

it('has nothing to show without a main task', async () => {
  await driver.open('MainTaskDialogView');
  await driver.settle();
  expect(driver.views()).toEqual([]);
});
