import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { provideMessages } from '#framework/net/messageClasses';
import { TimerManager } from '#framework/time/TimerManager';
import { Global } from '#framework/util/Global';
import { LayerManager } from '#framework/view/LayerManager';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { LoadingNet } from '#kit/loading/LoadingNet';
import { CmdCode } from '#protocol/codes';
import { CmdProto } from '#protocol/pairs';
import { setUpViews } from '#tests/driver/setUpViews';
import type { CommonAlertDialogUI } from '#ui/kit/dialog/CommonAlertDialog';
import { LogEvent } from '../log/LogEvent';
import { LoginGameProxy } from '../login/LoginGameProxy';
import { GameMgr } from '../procedure/GameMgr';
import { SocketReconnectCmd } from './SocketReconnectCmd';

const { START_SOCKET_RECONNECT, SOCKET_RECONNECT_SUC, SOCKET_RECONNECT_FAIL } = NotifyName;
const tell = (name: any) => AppFacade.it.sendNotification(name);
const shown = () => ViewMgr.it.getTop()?.ui as CommonAlertDialogUI | undefined;

beforeAll(async () => {
  await setUpViews();
  registerProxies([LoginGameProxy]);
  for (const name of SocketReconnectCmd.names) AppFacade.it.registerCommand(name, SocketReconnectCmd);
});
beforeEach(() => {
  vi.spyOn(LoginGameProxy.re, 'sendHeartBeat').mockResolvedValue();
  tell(START_SOCKET_RECONNECT);
});
afterEach(() => {
  ViewMgr.it.popAll();
  vi.restoreAllMocks();
});

it('shows the exit button after five seconds without a connection', () => {
  const exit = vi.spyOn(GameMgr.it, 'forceExitGame').mockImplementation(() => {});
  const { htmlContent, btnConfirm } = shown()!;
  const dots = Array.from({ length: 9 }, () => {
    clock.step(500);
    return htmlContent.html.source.slice(Language.p308.length);
  });
  expect(dots).toEqual(['.', '..', '...', '', '.', '..', '...', '', '.']);
  expect(btnConfirm.visible).toBe(false);
  clock.step(500);
  expect(btnConfirm.visible).toBe(true);
  const { x, y } = btnConfirm.centre();
  stage.pointer('down', x, y);
  stage.pointer('up', x, y);
  expect(exit).toHaveBeenCalledOnce();
  expect(Global.OPEN_FLAG).toBe(4);
});

it('hides the busy overlay while the reconnect dialog is open', () => {
  LayerManager.init(LayerMgr.it.container);
  LoadingNet.it.show(true);
  for (let time = 0; time < 5000; time += 500) clock.step(500);
  const { btnConfirm } = shown()!;
  const { x, y } = btnConfirm.centre();
  expect(btnConfirm.contains(stage.nodeAt(x, y))).toBe(true);
  tell(SOCKET_RECONNECT_SUC);
  // Wait until the reconnect dialog's closing animation has ended.
  clock.step(500);
  expect(stage.nodeAt(x, y)).toBe(LoadingNet.it);
  LoadingNet.it.clear();
});

it('shows no busy overlay above the reconnect dialog while the session is resumed', async () => {
  provideMessages(CmdProto);
  vi.spyOn(Global, 'isShowNetLoading', 'get').mockReturnValue(true);
  const busy = vi.spyOn(gameHooks, 'showBusy');
  await LoginGameProxy.re.sendPlayerReconnect().catch(() => {});
  expect(busy).not.toHaveBeenCalled();
});

it.each([
  [SOCKET_RECONNECT_SUC, [[Language.p881]]],
  [SOCKET_RECONNECT_FAIL, []],
])('closes the reconnect dialog on the notification %s', (name, expected) => {
  const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  const activated = vi.spyOn(LogEvent, 'deviceActivation').mockImplementation(() => {});
  tell(name);
  expect(shown()).toBeUndefined();
  expect(tips.mock.calls).toEqual(expected);
  expect(activated).toHaveBeenCalledTimes(expected.length);
});

it('keeps the reconnect dialog above views that open later', async () => {
  vi.spyOn(LogEvent, 'deviceActivation').mockImplementation(() => {});
  const names = async () => {
    await ViewMgr.it.idle();
    return ViewMgr.it.getNameList();
  };
  ViewMgr.it.push('AgreeStatementDialog');
  expect(await names()).toBe('AgreeStatementDialog,SocketReconnectDialog');
  tell(SOCKET_RECONNECT_SUC);
  expect(await names()).toBe('AgreeStatementDialog');
});

it('opens no reconnect dialog if the connection is restored first', async () => {
  ViewMgr.it.popAll();
  vi.spyOn(LogEvent, 'deviceActivation').mockImplementation(() => {});
  ViewMgr.it.push('AgreeStatementDialog');
  tell(START_SOCKET_RECONNECT);
  tell(SOCKET_RECONNECT_SUC);
  await ViewMgr.it.idle();
  expect(ViewMgr.it.getNameList()).toBe('AgreeStatementDialog');
});

it.each([
  ['2026-01-30T22:59+08:00', []],
  ['2026-01-30T23:30+08:00', [23]],
  ['2026-01-31T00:01+08:00', [0]],
  ['2026-01-31T04:59+08:00', [0, 4]],
  ['2026-01-31T08:00+08:00', [0, 5, 8]],
])('announces missed daily resets and the new hour after a phone slept from 22:00 to %s', async (wake, days) => {
  const begun: number[] = [];
  EventCenter.ED.on(String(CmdCode.HourRefreshBc), begun, (hour: number) => begun.push(hour));
  vi.spyOn(LogEvent, 'deviceActivation').mockImplementation(() => {});
  vi.mocked(LoginGameProxy.re.sendHeartBeat).mockImplementation(async () =>
    TimerManager.instance.syncTime(Date.parse(wake)),
  );
  TimerManager.instance.syncTime(Date.parse('2026-01-30T22:00+08:00'));
  tell(START_SOCKET_RECONNECT);
  tell(SOCKET_RECONNECT_SUC);
  await new Promise(setImmediate);
  expect(begun).toEqual(days);
});
