import { GlobalData } from '#data/player/GlobalData';
import { GameConfig } from '#framework/config/GameConfig';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { single } from '#framework/single';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { platformHooks } from '../hooks';
import { GameMgr } from '../procedure/GameMgr';
import { AccountManager } from './AccountManager';
import { LoginGameProxy } from './LoginGameProxy';
import { EServerState, type ServerVO } from './ServerVO';
import { talk } from './talk';

const BANNED = 2;

/** From the tap on start to a role in the game. */
export class EnterGame {
  static get it(): EnterGame {
    return single(this);
  }

  /** Why the player's role was banned, or nothing. */
  ban({ id }: ServerVO): string | undefined {
    const role = AccountManager.it.roleOn(id);
    return role?.status === BANNED ? String(role.abnormalReason) : undefined;
  }

  /** Why nobody, or not this player, can enter the server now; or nothing. */
  obstacle({ id, state, openTime, warning }: ServerVO): string | undefined {
    if (state === EServerState.WaitOpen) return Language.p519 + TimerUtils.timeFormat(openTime, 'yyyy-MM-dd hh:mm');
    if (state === EServerState.Full) return AccountManager.it.roleOn(id) ? undefined : Language.p521;
    return state === EServerState.Good ? undefined : warning || Language.p520;
  }

  /** Connects, logs the role in or makes one, and asks for its data. Whatever fails, the player can go on or back. */
  async start(): Promise<void> {
    try {
      await GameMgr.it.connectNetWork();
    } catch {
      this.askAgain(Language.connectFailed, () => void this.start());
      return;
    }
    try {
      if (!(await this.enterRole())) return;
    } catch (reason) {
      if (!(reason instanceof NetRefusal)) throw reason;
      // A kept login may be too old by now: the player logs in once more.
      if (Global.isIgnoreLoginAfterLogout) GameMgr.it.forceExitGame();
      else this.askAgain(reason.text || Language.enterFailed, () => void this.start());
      return;
    }
    platformHooks.roleEntered();
    await this.fillGame();
  }

  /** False when this edition takes no new roles. */
  private async enterRole(): Promise<boolean> {
    const proxy = LoginGameProxy.re;
    await proxy.sendPlayerLogin();
    if (GlobalData.isNew) {
      if (!GameConfig.openRegister) {
        talk.ask({ content: Language.p524, confirm: () => GameMgr.it.forceExitGame() });
        return false;
      }
      await proxy.sendPlayerReg();
    }
    proxy.startSyncServerTime();
    return true;
  }

  private async fillGame(): Promise<void> {
    const isFilled = await GameMgr.it.requestGame();
    if (!isFilled && !GlobalData.isNew) this.askAgain(Language.dataFailed, () => void this.fillGame());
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
