/*
 * Drives the announcement dialog and its proxy against a fake server, and checks how unlock texts
 * are split. Before each test, views are closed, proxies registered anew and the same three
 * features loaded, so that no test depends on the claims of another. A feature becomes claimable
 * here only after `open` broadcasts its unlocking; the state in the loaded infos isn't enough.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { FuncForeshowUI } from '#ui/foreshow/FuncForeshow';
import { FuncForeshowProxy } from './FuncForeshowProxy';
import { splitLockText } from './splitLockText';

const [TASKS, GRADES, HOME] = [104, 108, 201];
const { Accepted, Achieved, Finished } = TaskState;

let server: FakeServer;
const tips = vi.spyOn(gameHooks, 'showTips');

const info = (refId: number, state: TaskState) => ({ refId, state, progress: 0 });
const open = (...ids: number[]) =>
  server.tell(CmdCode.FuncOpenBc, { openTime: ids.map((refId) => ({ refId, openTime: 1 })) });
const dialog = () => ViewMgr.it.getTop()!.ui as FuncForeshowUI;
const chosen = () => dialog().list.array[dialog().list.selectedIndex]!.refId;

beforeAll(setUpViews);
beforeEach(async () => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([ItemProxy, BagProxy, MainlineProxy, FuncOpenProxy, FuncForeshowProxy]);
  tips.mockClear();
  server.answer(CmdCode.FuncForeShowInfo, {
    infos: [info(TASKS, Accepted), info(GRADES, Achieved), info(HOME, Accepted)],
  });
  // The proxy must hold the infos before a dialog opens, because the dialog filters its list by
  // them.
  await FuncForeshowProxy.re.sendFuncForeShowInfo();
});

it('claims the reward for a game feature only once when tapped twice', async () => {
  open(GRADES);
  await driver.open('FuncForeshowDialog');
  await driver.settle();
  // GRADES is second in the list, yet chosen, because it is the only feature with a claimable
  // reward.
  expect([chosen(), dialog().btnTake.visible]).toEqual([GRADES, true]);
  server.answer(CmdCode.FuncForeShowReward, ({ refId }) => ({ info: info(refId, Finished), reward: [] }));
  dialog().imgReward.event('click');
  dialog().imgReward.event('click');
  await driver.settle();
  // Two taps send one request. With nothing left to claim, the selection falls back to the first
  // row, TASKS.
  expect([server.askedFor(CmdCode.FuncForeShowReward).length, chosen()]).toEqual([1, TASKS]);
  // The claimed feature keeps its place in the open dialog, at index 1, and is now marked as
  // taken.
  dialog().list.selectedIndex = 1;
  expect([dialog().imgTake.visible, dialog().btnTake.visible]).toEqual([true, false]);
});

it('offers the reward as soon as the game feature unlocks', async () => {
  await driver.open('FuncForeshowDialog');
  await driver.settle();
  // GRADES is loaded as Achieved but hasn't been opened in this test, so the first row is chosen
  // instead.
  expect([chosen(), dialog().btnTake.visible]).toEqual([TASKS, false]);
  open(TASKS);
  await driver.settle();
  expect(dialog().btnTake.visible).toBe(true);
});

it('explains why a game feature is locked instead of claiming its reward', async () => {
  await driver.open('FuncForeshowDialog');
  await driver.settle();
  dialog().imgReward.event('click');
  expect([tips.mock.calls, server.askedFor(CmdCode.FuncForeShowReward)]).toEqual([[['达到2级后开启']], []]);
});

it('clears the announced game features at logout', () => {
  open(GRADES);
  expect(FuncForeshowProxy.re.isClaimable(GRADES)).toBe(true);
  FuncForeshowProxy.re.clear();
  // The feature itself is still unlocked, but without an info it no longer counts as pending, so
  // nothing can be claimed.
  expect([FuncForeshowProxy.re.isClaimable(GRADES), FuncForeshowProxy.re.getInfo(GRADES)]).toEqual([false, null]);
});

// The third text contains the separator "、" too, but requires no days (0), so it must stay whole.
it.each([
  ['达到5级后开启', 0, { condition: '达到5级后', days: '' }],
  ['开服7天、达到20级开启', 7, { condition: '达到20级', days: '开服7天' }],
  ['达到3、4级后开启', 0, { condition: '达到3、4级后', days: '' }],
])('splits an unlock text into its condition and the required server age: %s', (desc, openCondition1, texts) => {
  expect(splitLockText({ desc, openCondition1 })).toEqual(texts);
});
