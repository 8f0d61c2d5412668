import { beforeEach, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { pack } from '#data/ref/packedTable';
import { RefLoader } from '#data/ref/RefLoader';
import { IdentityProxy } from '#features/account/identity/IdentityProxy';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { ManorProxy } from '#features/story/manor/ManorProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { clearIdleCallbacks } from '#framework/view/whenIdle';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerVO } from '#protocol/net';
import { addAfterHandlers } from '#tests/driver/addAfterHandlers';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { FuncOpenProxy } from './FuncOpenProxy';
import { funcOpenFeature } from './index';
import { OpenMgr } from './OpenMgr';

const [SHOP, STORY, CHARGE, SILENT, UNKNOWN] = [216, 401, 801, 101, 999];
const DAY = 86_400_000;

const table = (rows: readonly Readonly<Record<string, unknown>>[]) => pack(Object.keys(rows[0]!), rows as never);
RefLoader.it.put({
  FunctionOpenRef: table([
    { refId: SHOP, desc: '达到5级后开启', dialog: 1, wxGameHide: 0, timeDays: 3 },
    { refId: STORY, desc: '达到2级后开启', dialog: 1, wxGameHide: 0, timeDays: 0 },
    { refId: CHARGE, desc: '敬请期待', dialog: 0, wxGameHide: 1, timeDays: 0 },
    { refId: SILENT, desc: '', dialog: 0, wxGameHide: 0, timeDays: 0 },
  ]),
  ConstantRef: table([{ constantRefId: 'auditServerForbidFuncForAndroid', value: `${SHOP},7` }]),
  StageRef: table([
    { stageRefId: 206, chapterRefId: 2, levelId: 6, nextStageRefId: 301 },
    { stageRefId: 301, chapterRefId: 3, levelId: 1, nextStageRefId: 302 },
  ]),
});

let server: FakeServer;
const dialogs = vi.fn();
const told = vi.fn();

const open = (...ids: number[]) =>
  server.tell(CmdCode.FuncOpenBc, { openTime: ids.map((refId) => ({ refId, openTime: 1000n })) });
const enter = (player: Partial<CmdPlayerVO>) => {
  GlobalData.player = new PlayerData(new CmdPlayerVO(player));
};

beforeEach(() => {
  vi.restoreAllMocks();
  dialogs.mockClear();
  told.mockClear();
  server = connectFakeServer();
  // Prevent loading the steps of story levels, which this test doesn't provide.
  vi.spyOn(RefLoader.it, 'loadSingleRef').mockResolvedValue();
  vi.spyOn(DialogViewManager.ins(), 'push').mockImplementation((_, id) => dialogs(id));
  registerProxies([IdentityProxy, MainlineProxy, ManorProxy, FuncOpenProxy]);
  addAfterHandlers(funcOpenFeature.after!);
  enter({ playerId: 1, level: 4 });
});

it('returns why a game feature is locked, or an empty text if it is unlocked', async () => {
  const state = () => [SHOP, STORY, CHARGE, SILENT, UNKNOWN].map(OpenMgr.checkOpen);
  expect(state()).toEqual(['达到5级后开启', '达到2级后开启', '敬请期待', '', '']);
  server.answer(CmdCode.FuncOpenList, {
    openTime: [
      { refId: STORY, openTime: 5n },
      { refId: CHARGE, openTime: 5n },
    ],
  });
  await FuncOpenProxy.re.sendFuncOpenList();
  expect(state()).toEqual(['达到5级后开启', '', '', '', '']);
  expect(dialogs).not.toHaveBeenCalled();
  vi.spyOn(gameHooks, 'hideRecharge').mockReturnValue(true);
  expect([OpenMgr.checkOpen(CHARGE), FuncOpenProxy.re.isOpen(CHARGE)]).toEqual(['敬请期待', true]);
  server.tell(CmdCode.FuncCloseBc, { refId: [STORY] });
  expect(OpenMgr.checkOpenId(STORY)).toBe(false);
});

it('locks temporary game features that ended while the client was disconnected', async () => {
  open(SHOP, STORY);
  EventCenter.ED.on(String(CmdCode.FuncCloseBc), told, told);
  server.answer(CmdCode.FuncOpenList, { openTime: [{ refId: STORY, openTime: 5n }] });
  await FuncOpenProxy.re.sendFuncOpenList();
  EventCenter.ED.offAllCaller(told);
  expect([FuncOpenProxy.re.openIdList, told.mock.calls]).toEqual([[STORY], [[[SHOP]]]]);
});

it('passes the ids of unlocked game features to listeners as one array', () => {
  EventCenter.ED.on(NotifyName.FUC_OPEN_NEW, told, (ids) => told(ids, OpenMgr.checkOpenId(SHOP)));
  const notified = vi.spyOn(AppFacade.it, 'sendNotification');
  open(SHOP, STORY);
  expect(told.mock.calls).toEqual([[[SHOP, STORY], true]]);
  expect(notified).toHaveBeenCalledWith(CmdCode.FuncOpenBc, [SHOP, STORY]);
  EventCenter.ED.offAllCaller(told);
});

it('announces each unlocked game feature only once to the same player', () => {
  const shown = () => dialogs.mock.calls.splice(0).flat();
  open(SHOP, SILENT, SHOP);
  open(SHOP);
  expect(shown()).toEqual([SHOP]);

  IdentityProxy.busy.push(() => true);
  open(STORY);
  expect(shown()).toEqual([]);
  IdentityProxy.busy.length = 0;
  FuncOpenProxy.re.showWaitingDialog();
  FuncOpenProxy.re.showWaitingDialog();
  expect(shown()).toEqual([STORY]);

  IdentityProxy.busy.push(() => true);
  enter({ playerId: 2 });
  open(SHOP);
  clearIdleCallbacks();
  FuncOpenProxy.re.showWaitingDialog();
  expect(shown()).toEqual([]);
  IdentityProxy.busy.length = 0;
  open(SHOP);
  expect(shown()).toEqual([SHOP]);
});

it('hides certain game features from app store reviewers', () => {
  Global.platformName = 'android';
  enter({ playerId: 3, auditServer: true });
  open(SHOP, STORY);
  expect([FuncOpenProxy.re.openIdList, dialogs.mock.calls]).toEqual([[STORY], [[STORY]]]);
});

it('returns the remaining time of a temporary game feature', () => {
  const now = vi.spyOn(TimerUtils, 'serverTime', 'get');
  open(SHOP);
  const left = [1000, 1000 + DAY, 1000 + 3 * DAY, 1000 + 4 * DAY].map((time) => {
    now.mockReturnValue(time);
    return FuncOpenProxy.re.getFuncLackTime(SHOP);
  });
  expect(left).toEqual([3 * DAY, 2 * DAY, 0, 0]);
});

it.each([
  [{ type: 'targetLevel', target: 4 }, true, '当前4级', '达到4级'],
  [{ type: 'targetLevel', target: 5 }, false, '当前4级', '达到5级'],
  [{ type: 'passThisChapter', target: 2 }, true, '已通关 2/2 章', '通关第2章'],
  [{ type: 'passThisChapter', target: 3 }, false, '已通关 2/3 章', '通关第3章'],
  [{ type: 'finishStage', condition: 301 }, true, '已通关 2-6', '通关 3-1'],
  [{ type: 'finishStage', condition: 305 }, false, '已通关 2-6', '通关 3-5'],
  [{ type: 'vipLevel', target: 1 }, false, '', ''],
  [{ type: 'homeAreaUnlock', condition: 2 }, true, '', ''],
  [{ type: 'homeAreaUnlock', condition: 3 }, false, '', ''],
  [{ type: 'prosperity', target: 70 }, true, '', ''],
  [{ type: 'somethingNew', target: 9 }, true, '', ''],
])('treats the unlock condition %j as met: %j', async (condition, isMet, now, text) => {
  server.answer(CmdCode.MainGetCurrentStage, { stageId: 301 });
  server.answer(CmdCode.HomeInfo, { unlockAreaIds: [1, 2], prosperity: 70 });
  await Promise.all([MainlineProxy.re.requestSceneInfo(), ManorProxy.re.requestHomeInfo()]);
  expect([
    OpenMgr.checkClientIsOpen(condition),
    OpenMgr.checkClientIsOpens([condition]),
    OpenMgr.curStateByCondition(condition),
    OpenMgr.conditionDesc(condition),
  ]).toEqual([isMet, isMet, now, text]);
});
