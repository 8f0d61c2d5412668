import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { singleton } from '#framework/singleton';
import { ViewMgr } from '#framework/view/ViewMgr';
import { AccountManager } from '../login/AccountManager';
import { Bridge } from './Bridge';
import { type ReplyCallback, SdkPlatform } from './SdkPlatform';

/**
 * Functions of the native shell for the login with name and password, and for player statistics. Not to be confused
 * with `SdkUtils`, which selects the platform layer.
 */
export class SdkUtil {
  static get it(): SdkUtil {
    return singleton(this);
  }

  private readonly bridge = SdkPlatform.isNative ? new Bridge(globalThis.nativeRuntime!) : null;

  init(callback: ReplyCallback): void {
    this.ask('init', callback, true);
  }

  /** Logs in through the native shell. Without a shell, opens the login view instead and never calls `callback`. */
  login(callback: ReplyCallback): void {
    if (this.bridge) this.bridge.ask('login', '', callback);
    else ViewMgr.it.push('LoginMediator');
  }

  logout(callback: ReplyCallback): void {
    this.ask('logout', callback);
  }

  exitGame(callback: ReplyCallback): void {
    this.ask('exitGame', callback);
  }

  recharge(order: object, callback: ReplyCallback): void {
    this.bridge?.ask('pay', order, callback);
  }

  submitPlayerData(statistics: object): void {
    this.bridge?.tell('sendGameStatics', statistics);
  }

  setLogoutCallback(callback: ReplyCallback): void {
    this.bridge?.ask('setLogoutCallback', '', callback);
  }

  downloadApp(downloadUrl: string, callback: ReplyCallback): void {
    this.bridge?.ask('downloadApp', { downloadUrl, forceUpdate: true, tips: Language.VZLang.a6 }, callback);
  }

  private ask(method: string, callback: ReplyCallback, otherwise?: unknown): void {
    if (this.bridge) this.bridge.ask(method, '', callback);
    else callback(otherwise);
  }
}

/** Data about the player for the native shell's statistics. `type`: 1 = login, 2 = new role. */
export function collectPlayerStatistics(type: number) {
  const { player } = GlobalData;
  const server = AccountManager.it.getLoginServer();
  return {
    type,
    gameAccountId: AccountManager.it.getAccountInfo()?.openId || 0,
    serverId: server?.id,
    serverName: server?.name,
    roleId: player.playerId,
    roleName: player.nickname,
    level: player.level,
    vipLevel: player.vipLevel,
    region: '0',
    extend1: '',
    extend2: '',
  };
}
