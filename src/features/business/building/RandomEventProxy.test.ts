import { beforeEach, expect, it, vi } from 'vitest';
import { dataHooks } from '#data/hooks';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { RefLoader } from '#data/ref/RefLoader';
import { clock } from '#engine/Clock';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { TimerManager } from '#framework/time/TimerManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdBuildingRandomEventCompleteRspMsg, type CmdBuildingRandomEventVO, CmdPlayerVO } from '#protocol/net';
import { addAfterHandlers } from '#tests/driver/addAfterHandlers';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { afterShopMessages } from './after';
import { BuildingCmd } from './BuildingCmd';
import { BuildingProxy } from './BuildingProxy';

const NOON = Date.UTC(2026, 5, 1, 12);
const CHOICE = 101;

RefLoader.it.put({ BuildingRandomEventRef: [2, 'id', 'type', CHOICE, 1, 401, 4] });

let server: FakeServer;

const list = (info: MessageBody<CmdBuildingRandomEventVO>[], count = 0): Promise<unknown> => {
  server.answer(CmdCode.BuildingRandomEventInfo, { info, count });
  return BuildingProxy.re.sendBuildingRandomEventInfo();
};
const complete = (body: MessageBody<CmdBuildingRandomEventCompleteRspMsg>): Promise<unknown> => {
  server.answer(CmdCode.BuildingRandomEventComplete, body);
  return BuildingProxy.re.sendBuildingRandomEventComplete(0, 0);
};
const at = (shop: number): number[] =>
  BuildingProxy.re.getBuildingRandomEventInfoVOs(shop).map(({ eventRefId }) => eventRefId);

beforeEach(() => {
  vi.restoreAllMocks();
  server = connectFakeServer();
  registerProxies([ExpireTimerProxy, BuildingProxy]);
  addAfterHandlers(afterShopMessages);
  AppFacade.it.registerCommand(NotifyName.REMOVE_RANDOM_EVENT, BuildingCmd);
  TimerManager.instance.syncTime(NOON);
});

it('removes shop events when they expire, but keeps those without an expiry time', async () => {
  const soon = NOON + 2000;
  await list([
    { buildingRefId: 1, eventRefId: 401, expiredTime: soon },
    { buildingRefId: 2, eventRefId: 401, expiredTime: soon },
    { buildingRefId: 2, eventRefId: 402, expiredTime: soon },
    { buildingRefId: 3, eventRefId: 401, expiredTime: -1 },
    { buildingRefId: 3, eventRefId: 402, expiredTime: NOON - 1 },
  ]);
  const reward = vi.spyOn(dataHooks, 'showReward');
  await complete({ buildingRefId: 2, eventRefId: 402, success: true });
  await complete({ buildingRefId: 2, eventRefId: 999, success: true });
  expect(reward).toHaveBeenCalledTimes(1);
  expect([at(1), at(2), at(3)]).toEqual([[401], [401], [401]]);
  for (let i = 0; i < 3; i++) clock.step(1000);
  expect([at(1), at(2), at(3)]).toEqual([[], [], [401]]);
});

it("ignores the completion of an event that isn't the current owner event", async () => {
  const open = vi.spyOn(ViewMgr.it, 'push').mockReturnValue(undefined as never);
  await list([{ eventRefId: CHOICE, expiredTime: -1 }], 2);
  await complete({ eventRefId: 999, count: 7 });
  expect([BuildingProxy.re.getEventLength(), open.mock.calls.length]).toEqual([2, 0]);

  const current = BuildingProxy.re.getEvent();
  await complete({ eventRefId: CHOICE, chooseRefId: 1, success: true, count: 0 });
  expect(open.mock.calls).toEqual([['ShopManagementSubDialog', [current, true, 1, []]]]);
  expect([BuildingProxy.re.getEventLength(), BuildingProxy.re.getEvent()]).toEqual([0, null]);
});

it('requests the next owner event when it is due, even if it was already scheduled before the login', async () => {
  AppFacade.it.registerCommand(NotifyName.RefreshNextFixedTime, BuildingCmd);
  GlobalData.player = new PlayerData(new CmdPlayerVO({ nextFixedTime: BigInt(NOON + 2000) }));
  await list([]);
  for (let i = 0; i < 3; i++) clock.step(1000);
  expect(server.askedFor(CmdCode.BuildingRandomEventInfo)).toHaveLength(2);
});

it('clears all events at logout', async () => {
  await list([{ buildingRefId: 1, eventRefId: 401, expiredTime: -1 }, { eventRefId: CHOICE }], 1);
  BuildingProxy.re.clear();
  expect([at(1), BuildingProxy.re.getEvent(), BuildingProxy.re.getEventLength()]).toEqual([[], null, 0]);
});
