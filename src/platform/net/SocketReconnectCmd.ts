import { Hour } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { LogEvent } from '../log/LogEvent';
import { LoginGameProxy } from '../login/LoginGameProxy';
import { GameMgr } from '../procedure/GameMgr';
import { SocketReconnectDialog } from './SocketReconnectDialog';

/** Hours of the day at which daily data is reset, in server time. */
const RESET_HOURS = [0, 5];

let lostAt = 0;
let isLost = false;
/** Hours that the server has announced since the connection was lost. `catchUp` skips them. */
const announcedHours = new Set<number>();

/** Shows a dialog while the connection is lost, and refreshes the game when it is restored. */
export class SocketReconnectCmd implements Command {
  static readonly names = [
    NotifyName.START_SOCKET_RECONNECT,
    NotifyName.SOCKET_RECONNECT_SUC,
    NotifyName.SOCKET_RECONNECT_FAIL,
  ];

  execute({ name }: Notification): void {
    if (name === NotifyName.START_SOCKET_RECONNECT) {
      lostAt = TimerUtils.serverTime;
      announcedHours.clear();
      AppFacade.it.news.release(announcedHours);
      AppFacade.it.listen(announcedHours, {
        [CmdCode.HourRefreshBc]: announcedHours.add,
        [NotifyName.OpenView]: keepDialogOnTop,
      });
      isLost = true;
      openDialog();
      return;
    }
    isLost = false;
    closeDialog();
    if (name === NotifyName.SOCKET_RECONNECT_FAIL) return;
    gameHooks.showTips(Language.p881);
    Global.OPEN_FLAG = 5;
    LogEvent.deviceActivation();
    void catchUp(lostAt);
  }
}

/**
 * Opens the reconnect dialog when all requested views are open. `closeDialog` removes it if the connection is back by
 * then.
 */
function openDialog(): void {
  ViewMgr.it.push(SocketReconnectDialog, undefined, closeDialog);
}

/** Moves the reconnect dialog above a view that opened later, for example at the end of a battle. */
function keepDialogOnTop(name: string): void {
  const { NAME } = SocketReconnectDialog;
  if (isLost && name !== NAME && ViewMgr.it.getIndexByMediatorName(NAME) >= 0) openDialog();
}

function closeDialog(): void {
  if (!isLost) ViewMgr.it.popByName(SocketReconnectDialog.NAME);
}

/**
 * Announces the daily resets and the current hour if the client missed them, for example while the phone slept, and
 * refreshes the data. Some servers announce a new hour only to connected players.
 */
async function catchUp(since: number): Promise<void> {
  await LoginGameProxy.re.sendHeartBeat();
  for (const hour of RESET_HOURS) {
    const dayOf = (time: number): number => TimerUtils.zeroPoint(time - hour * Hour);
    const isMissed = !announcedHours.has(hour) && dayOf(since) < dayOf(TimerUtils.serverTime);
    if (isMissed) AppFacade.it.eventAll(CmdCode.HourRefreshBc, hour);
  }
  const now = TimerUtils.serverTime;
  const hour = TimerUtils.serverDate(now).getUTCHours();
  const isNewHour = Math.floor(since / Hour) < Math.floor(now / Hour);
  if (isNewHour && !RESET_HOURS.includes(hour) && !announcedHours.has(hour))
    AppFacade.it.eventAll(CmdCode.HourRefreshBc, hour);
  await GameMgr.it.refreshGame();
}
