import { WindowMgr } from '#framework/config/WindowMgr';
import { Second } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { GameLog } from '#framework/log/loggers';
import { Global } from '#framework/util/Global';
import { ViewMgr } from '#framework/view/ViewMgr';
import { setUpEdition } from '../edition/setUp';
import { LogEvent } from '../log/LogEvent';
import { LoginProcedure } from '../login/LoginProcedure';
import { AgreeStatementDialog } from '../login/view/AgreeStatementDialog';
import { LoginView } from '../login/view/LoginView';
import { readReply } from '../sdk/readReply';
import { SdkPlatform } from '../sdk/SdkPlatform';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Sent to leave the game. True if the player stays logged in on the platform. */
    [NotifyName.FORCE_EXIT_GAME]: boolean;
  }
}

/** Phase of the game that `GameProcedure` runs: the login, or the reset after a logout. */
export interface Procedure {
  enterProcedure(): void;
  exitProcedure?(): void;
}

/** Way to log in: with a platform account, or with a name and a password. Selected at start-up. */
export interface LoginFlow extends Procedure {
  /** Creates a role on a server where the account has none. */
  makeRole(): Promise<unknown>;
}

/** Time in which repeated logout messages are ignored: a native shell may report the same logout several times. */
const LOGOUT_PAUSE = 5 * Second;

export class GameProcedure {
  private static chosen: LoginFlow | null = null;
  private static current: Procedure | null = null;
  private static lastLogoutTime = Number.NEGATIVE_INFINITY;

  static get road(): LoginFlow {
    return GameProcedure.chosen ?? LoginProcedure.it;
  }
  static set road(road: LoginFlow) {
    GameProcedure.chosen = road;
  }

  /** Ends the current phase and starts another one. Does nothing if that phase is already running. */
  static enterProcedure(procedure: Procedure): void {
    if (procedure === GameProcedure.current) return;
    GameProcedure.current?.exitProcedure?.();
    GameProcedure.current = procedure;
    procedure.enterProcedure();
  }

  /**
   * Starts the platform SDK, after asking for the player's consent if needed. Called when the scenes for the login are
   * loaded.
   */
  static initGame(): void {
    setUpEdition();
    SdkPlatform.instance.initBridge();
    if (!AgreeStatementDialog.isNeeded) GameProcedure.sdkInit();
    else {
      // Show the login view behind the consent dialog.
      ViewMgr.it.push(LoginView);
      ViewMgr.it.push(AgreeStatementDialog);
    }
  }

  /** Starts the platform SDK, then the login. Call this only when no consent of the player is missing. */
  static sdkInit(): void {
    LogEvent.sdkInitStart();
    SdkPlatform.instance.init({}, (result) => {
      LogEvent.sdkInitCompleted(Boolean(result));
      GameProcedure.getDeviceAgain();
      globalThis.onNativeSendLogoutCallback = GameProcedure.onNativeLogout;
      GameProcedure.loginGame();
    });
  }

  static loginGame(): void {
    GameProcedure.enterProcedure(GameProcedure.road);
  }

  /** Requests device data that a native shell may provide only after the player's consent. */
  private static getDeviceAgain(): void {
    if (!SdkPlatform.isNative || WindowMgr.ins().urlParams.isGetDeviceInfo === '1') {
      LogEvent.sendClientEventOpenAfterInit();
      return;
    }
    SdkPlatform.instance.sendMessageToPlatform({ type: 'getDeviceInfoAgain' }, (reply) => {
      WindowMgr.ins().updateUrlParams(String(readReply(reply).result));
      LogEvent.getDeviceParams(true);
      LogEvent.sendClientEventOpenAfterInit();
    });
  }

  private static onNativeLogout(ignoreLogin: unknown): void {
    const now = Date.now();
    // The difference is negative if the device's clock was set back after the last logout.
    if (Math.abs(now - GameProcedure.lastLogoutTime) < LOGOUT_PAUSE) {
      GameLog.warn('ignored a repeated logout');
      return;
    }
    GameProcedure.lastLogoutTime = now;
    if (Global.OPEN_FLAG !== 2) Global.resetSessionId = false;
    AppFacade.it.sendNotification(NotifyName.FORCE_EXIT_GAME, Boolean(ignoreLogin));
  }
}

declare global {
  var onNativeSendLogoutCallback: ((ignoreLogin: unknown) => void) | undefined;
}
