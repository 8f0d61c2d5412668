import { GlobalData } from '#data/player/GlobalData';
import { hooks } from '#engine/hooks';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Http } from '#framework/net/Http';
import { SocketMgr } from '#framework/net/SocketMgr';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { ResultsLagMgr } from '#framework/util/ResultsLagMgr';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MusicManager } from '#kit/sound/MusicManager';
import { LogEvent } from '../log/LogEvent';
import { SdkPlatform } from '../sdk/SdkPlatform';
import { GameProcedure, type Procedure } from './GameProcedure';
import { LoadManager } from './LoadManager';

/** Resets the game after a logout and returns to the login. */
export class ExitProcedure implements Procedure {
  static get it(): ExitProcedure {
    return singleton(this);
  }

  enterProcedure(): void {
    SdkPlatform.instance.sendMessageToPlatform({ type: 'resetUserInfo' }, () => {});
    SdkPlatform.instance.closePage();
    if (Global.resetSessionId) LogEvent.sessionId = '';
    Global.resetSessionId = true;
    Global.isShowNetLoading = false;
    GlobalData.dispose();
    SocketMgr.it.forgetRequests();
    Http.reset();
    LoadManager.it.clear();
    // Cancel waiting views before `popAll`, which would open them, and again after it: closing views can request new
    // ones.
    cancelWaitingViews();
    ViewMgr.it.popAll();
    cancelWaitingViews();
    ViewMgr.it.clearLoading();
    MusicManager.ins().dispose();
    AppFacade.it.sendNotification(NotifyName.GameRedPointClear);
    AppFacade.it.sendNotification(NotifyName.GuideClear);
    for (const proxy of AppFacade.it.allProxies) {
      try {
        proxy.clear();
      } catch (error) {
        hooks.failed(error, `${proxy.proxyName} clear`);
      }
    }
    GameProcedure.loginGame();
  }
}

/** Cancels views that are waiting to open automatically. */
function cancelWaitingViews(): void {
  DialogViewManager.ins().clear();
  ViewMgr.it.clearWaiting();
  ResultsLagMgr.clear();
}
