import { buildSettings } from '#framework/config/buildSettings';
import { GameLog } from '#framework/log/loggers';
import { AccountManager } from '../login/AccountManager';
import type { MiniGameHost } from './MiniGameHost';
import {
  type PayOrder,
  type PlatformMessage,
  type ReplyCallback,
  type SdkInfoSubmitType,
  SdkPlatform,
} from './SdkPlatform';

/** Platform layer for mini games. The host app provides accounts and payments. */
export class SdkForWx extends SdkPlatform {
  constructor(private readonly host: MiniGameHost) {
    super();
  }

  /** Starts the host's SDK, which needs the game's key. Without a key, only the later login reports an error. */
  override init(_params: object, callback: ReplyCallback): void {
    const { appId, appKey, gameId, siteId } = buildSettings.miniGame;
    if (appKey) this.host.init(appId, appKey, '', gameId, siteId, callback);
    else callback(false);
  }

  override login(_params: object, callback: ReplyCallback): void {
    this.host.login(callback);
  }

  override recharge(order: PayOrder, callback: ReplyCallback): void {
    GameLog.info('pay', order.gameOrderId);
    this.host.pay(this.getPayInfo(order), callback);
  }

  override submitPlayerData(kind: SdkInfoSubmitType): void {
    this.host.submit(kind, this.getPlayerInfo());
  }

  override sendMessageToPlatform(_message: PlatformMessage, callback: ReplyCallback): void {
    callback({});
  }

  override copy(text: string): void {
    this.host.setClipboardData(text);
  }

  override enterInvite(card: string, callback: ReplyCallback): void {
    this.host.enterInvite(card, callback);
  }

  override acceptInvite(params: object, callback: ReplyCallback): void {
    this.host.acceptInvite(params, callback);
  }

  override sendCode(phone: number, callback: ReplyCallback): void {
    this.host.sendCode(phone, this.openId, callback);
  }

  override checkCode(phone: number, code: string, callback: ReplyCallback): void {
    this.host.checkCode(phone, code, this.openId, callback);
  }

  override checkBind(callback: ReplyCallback): void {
    this.host.checkBind(this.openId, callback);
  }

  override getSetting(callback: ReplyCallback): void {
    this.host.getSetting(callback);
  }

  override sendSubscribe(callback: ReplyCallback): void {
    this.host.sendSubscribe(callback);
  }

  override watchAD(callback: ReplyCallback): void {
    this.host.watchAD(callback);
  }

  override isOpenAD(): boolean {
    return this.areAdsOpen;
  }

  override getSystemInfo(): object {
    return this.host.getSystemInfo();
  }

  override getMenuButton(): { readonly top: number; readonly right: number } {
    return this.host.getMenuButton();
  }

  override loadFont(name: string, address: string, callback: ReplyCallback): string {
    return this.host.loadFont(name, address, callback);
  }

  private get openId(): string {
    return AccountManager.it.getAccountInfo()?.openId ?? '';
  }
}
