import { GlobalData } from '#data/player/GlobalData';
import { GameConfig } from '#framework/config/GameConfig';
import { LOGIN_EXPIRED } from '#framework/enums/results';
import { EServerState } from '#framework/enums/servers';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { singleton } from '#framework/singleton';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { platformHooks } from '../hooks';
import { ErrorCatch } from '../log/ErrorCatch';
import { GameMgr } from '../procedure/GameMgr';
import { GameProcedure } from '../procedure/GameProcedure';
import { withTimeout } from '../procedure/withTimeout';
import { AccountManager } from './AccountManager';
import { LoginGameProxy } from './LoginGameProxy';
import type { ServerVO } from './ServerVO';
import { talk } from './talk';

const BANNED = 2;

/** Connects to the chosen game server and logs the player in. */
export class EnterGame {
  static get it(): EnterGame {
    return singleton(this);
  }

  /** Reason why the player's role on this server is banned, or undefined. */
  ban({ id }: ServerVO): string | undefined {
    const role = AccountManager.it.roleOn(id);
    return Number(role?.status) === BANNED ? role?.abnormalReason || Language.p511 : undefined;
  }

  /** Reason why the player can't enter the server now, or undefined. */
  obstacle({ id, state, openTime, warning }: ServerVO): string | undefined {
    if (state === EServerState.WaitOpen && openTime > TimerUtils.serverTime)
      return Language.p519 + TimerUtils.timeFormat(openTime, 'yyyy-MM-dd hh:mm');
    if (state === EServerState.Full) return AccountManager.it.roleOn(id) ? undefined : Language.p521;
    if (state === EServerState.WaitOpen) return warning || Language.p511;
    return state === EServerState.Good ? undefined : warning || Language.p520;
  }

  /**
   * Connects, logs in (or creates a role) and loads the player's data. After a failure, a dialog lets the player retry
   * or go back.
   */
  async start(): Promise<void> {
    const { session } = GameMgr.it;
    try {
      await GameMgr.it.connectNetWork();
      if (!(await this.enterRole())) return;
    } catch (reason) {
      if (session === GameMgr.it.session) this.onFailed(reason);
      return;
    }
    platformHooks.roleEntered();
    await this.fillGame();
  }

  private onFailed(reason: unknown): void {
    const again = (text: string): void => this.askAgain(text, () => void this.start());
    if (SocketMgr.it.netStatus !== ENetStatus.Open) again(Language.connectFailed);
    else if (!(reason instanceof NetRefusal)) {
      ErrorCatch.instance.onCaught(reason, 'entering the game');
      again(Language.enterFailed);
    }
    // Repeat the platform login if it has expired, or if it was reused and may have expired.
    else if (reason.result === LOGIN_EXPIRED || Global.isIgnoreLoginAfterLogout) GameMgr.it.forceExitGame();
    else again(reason.text || Language.enterFailed);
  }

  /**
   * Logs in with the player's role, or creates a role if the player has none. Returns false if this edition accepts no
   * new players.
   */
  private async enterRole(): Promise<boolean> {
    const proxy = LoginGameProxy.re;
    await withTimeout(proxy.sendPlayerLogin());
    if (GlobalData.isNew) {
      if (!GameConfig.openRegister) {
        talk.ask({ content: Language.p524, confirm: () => GameMgr.it.forceExitGame() });
        return false;
      }
      await GameProcedure.road.makeRole();
      // Throw, so that the player sees an error: without a role, the game would load forever.
      if (GlobalData.isNew) throw new Error('the response to PlayerReg contains no player');
    }
    proxy.startSyncServerTime();
    return true;
  }

  private async fillGame(): Promise<void> {
    const { session } = GameMgr.it;
    const isFilled = await GameMgr.it.requestGame();
    if (!isFilled && session === GameMgr.it.session) this.askAgain(Language.dataFailed, () => void this.fillGame());
  }

  private askAgain(content: string, confirm: () => void): void {
    talk.ask({
      content,
      confirm,
      confirmTitle: Language.BtnText.Retry,
      cancel: () => GameMgr.it.forceExitGame(),
      cancelTitle: Language.BtnText.Back,
    });
  }
}
