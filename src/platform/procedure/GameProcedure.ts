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
    /** The platform's login stays. */
    [NotifyName.FORCE_EXIT_GAME]: boolean;
  }
}

/** One phase of a session: the login, or the way out. */
export interface Procedure {
  enterProcedure(): void;
  exitProcedure?(): void;
}

/** How a player comes to a game server. The start-up chooses it. */
export interface LoginRoad extends Procedure {
  /** On a server where the account has no role. */
  makeRole(): Promise<unknown>;
}

/** The native shell may report one logout several times. */
const LOGOUT_PAUSE = 5 * Second;

export class GameProcedure {
  private static chosen: LoginRoad | null = null;
  private static current: Procedure | null = null;
  private static lastLogoutTime = Number.NEGATIVE_INFINITY;

  static get road(): LoginRoad {
    return GameProcedure.chosen ?? LoginProcedure.it;
  }
  static set road(road: LoginRoad) {
    GameProcedure.chosen = road;
  }

  /** A phase may lead straight into the next one; the one that runs is not entered again. */
  static enterProcedure(procedure: Procedure): void {
    if (procedure === GameProcedure.current) return;
    GameProcedure.current?.exitProcedure?.();
    GameProcedure.current = procedure;
    procedure.enterProcedure();
  }

  /** The first scenes are there: shows the agreement, or goes on at once. */
  static initGame(): void {
    setUpEdition();
    SdkPlatform.instance.initBridge();
    if (!AgreeStatementDialog.isNeeded) GameProcedure.sdkInit();
    else {
      // The login's picture stands behind the question.
      ViewMgr.it.push(LoginView);
      ViewMgr.it.push(AgreeStatementDialog);
    }
  }

  /** Starts the platform's own services, then the login. The player has agreed to it. */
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

  /** Some of what a shell knows of the device, it may tell only after the player's consent. */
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
    if (now - GameProcedure.lastLogoutTime < LOGOUT_PAUSE) {
      GameLog.warn('logout again');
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
