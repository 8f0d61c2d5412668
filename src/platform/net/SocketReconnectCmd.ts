import type { Command, Notification } from '#framework/facade/Notification';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { LogEvent } from '../log/LogEvent';
import { SocketReconnectDialog } from './SocketReconnectDialog';

/** Shows the player that the connection is lost, and that it is back. */
export class SocketReconnectCmd implements Command {
  static readonly names = [
    NotifyName.START_SOCKET_RECONNECT,
    NotifyName.SOCKET_RECONNECT_SUC,
    NotifyName.SOCKET_RECONNECT_FAIL,
  ];

  execute({ name }: Notification): void {
    if (name === NotifyName.START_SOCKET_RECONNECT) {
      ViewMgr.it.push(SocketReconnectDialog);
      return;
    }
    ViewMgr.it.popByName(SocketReconnectDialog.NAME);
    if (name === NotifyName.SOCKET_RECONNECT_FAIL) return;
    gameHooks.showTips(Language.p881);
    Global.OPEN_FLAG = 5;
    LogEvent.deviceActivation();
  }
}
