import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CommonAlertDialogUI } from '#ui/common/CommonAlertDialog';
import { openStage } from '../../../tests/driver/screens';
import { LogEvent } from '../log/LogEvent';
import { GameMgr } from '../procedure/GameMgr';
import { SocketReconnectCmd } from './SocketReconnectCmd';

const { START_SOCKET_RECONNECT, SOCKET_RECONNECT_SUC, SOCKET_RECONNECT_FAIL } = NotifyName;
const tell = (name: string) => AppFacade.it.sendNotification(name);
const shown = () => ViewMgr.it.getTop()?.ui as CommonAlertDialogUI | undefined;

beforeAll(async () => {
  await openStage();
  for (const name of SocketReconnectCmd.names) AppFacade.it.registerCommand(name, SocketReconnectCmd);
});
beforeEach(() => tell(START_SOCKET_RECONNECT));
afterEach(() => {
  ViewMgr.it.popAll();
  vi.restoreAllMocks();
});

it('counts the time, and lets the player leave after five seconds', () => {
  const exit = vi.spyOn(GameMgr.it, 'forceExitGame').mockImplementation(() => {});
  const { htmlContent, btnConfirm } = shown()!;
  const dots = Array.from({ length: 9 }, () => {
    clock.step(500);
    return htmlContent.html.slice(Language.p308.length);
  });
  expect(dots).toEqual(['.', '..', '...', '', '.', '..', '...', '', '.']);
  expect(btnConfirm.visible).toBe(false);
  clock.step(500);
  expect(btnConfirm.visible).toBe(true);
  const { x, y } = btnConfirm.localToGlobal({ x: btnConfirm.width / 2, y: btnConfirm.height / 2 });
  stage.pointer('down', x, y);
  stage.pointer('up', x, y);
  expect(exit).toHaveBeenCalledOnce();
  expect(Global.OPEN_FLAG).toBe(4);
});

it.each([
  [SOCKET_RECONNECT_SUC, [[Language.p881]]],
  [SOCKET_RECONNECT_FAIL, []],
])('closes on %s', (name, expected) => {
  const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  const activated = vi.spyOn(LogEvent, 'deviceActivation').mockImplementation(() => {});
  tell(name);
  expect(shown()).toBeUndefined();
  expect(tips.mock.calls).toEqual(expected);
  expect(activated).toHaveBeenCalledTimes(expected.length);
});
