import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { GameConfig } from '#framework/config/GameConfig';
import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { TimerUtils } from '#framework/util/TimerUtils';
import { AccountManager } from '../login/AccountManager';
import { type EmbeddedPage, embedPage } from './embedPage';

/** Events at which player data is submitted to the platform. */
export const sdkInfoSubmitType = {
  SelectServer: 'SelectServer',
  CreateRole: 'CreateRole',
  SelectRole: 'SelectRole',
  EnterGame: 'EnterGame',
  LevelUp: 'LevelUp',
  ExitGame: 'ExitGame',
} as const;
export type SdkInfoSubmitType = keyof typeof sdkInfoSubmitType;

/** Types of requests to the native shell that are sent in the field `diyType` instead of `type`. */
export const SDK_DIY_TYPE = {
  HTTPDNS: 'httpdns',
  AuthCode: 'AuthCode',
  BIND_PHONE: 'BindPhone',
  BIND_PHONE_CHECK: 'BindPhoneCheck',
} as const;

/** Callback for a reply of the platform, which is an object or JSON text. */
export type ReplyCallback = (result?: any) => void;

export type PlatformOperation<P = object | null> = (params: P, callback: ReplyCallback) => void;

/** Request to the native shell. `type` selects the action, such as "copy". */
export interface PlatformMessage {
  readonly type: string;
  readonly [field: string]: unknown;
}

/** Result of the platform login. If `result` is negative, the login was refused. */
export interface LoginResult {
  readonly result?: number;
  readonly msg?: string;
  readonly openId?: string;
  readonly token?: string;
  readonly [field: string]: unknown;
}

export interface PayOrder {
  readonly amount: number;
  readonly productId: string;
  readonly channelRechargeId: string;
  readonly productName: string;
  readonly productDesc: string;
  readonly exchange: number;
  readonly gameOrderId: string;
  readonly other?: unknown;
}

const NONE = '无';

/** Functions that the game needs from its platform: a native shell, a mini-game host or a browser. */
export abstract class SdkPlatform {
  static instance: SdkPlatform;
  static isNative = false;

  abstract login(params: object, callback: ReplyCallback): void;

  initBridge(): void {}
  init(_params: object, callback: ReplyCallback): void {
    callback(true);
  }
  logout(_params: { readonly exitGame?: boolean }, callback: ReplyCallback): void {
    callback();
  }
  switchUser(_params: object, callback: ReplyCallback): void {
    callback();
  }
  enterServer(_info: object, callback: ReplyCallback): void {
    callback();
  }
  exitServer(_params: object, callback: ReplyCallback): void {
    callback();
  }
  submitPlayerData(_kind: SdkInfoSubmitType): void {}
  recharge(_order: PayOrder, _callback: ReplyCallback): void {}
  sendMessageToPlatform(_message: PlatformMessage, _callback: ReplyCallback): void {}
  copy(_text: string, callback: ReplyCallback): void {
    callback();
  }
  watchAD(callback: ReplyCallback): void {
    callback();
  }
  isOpenAD(): boolean {
    return false;
  }
  ratedApp(_params: object | null, _callback: ReplyCallback): void {}
  loadFont(_name: string, _url: string, _callback: ReplyCallback): string {
    return '';
  }
  getSystemInfo(): Readonly<Record<string, any>> {
    return {};
  }
  sendCode(_phone: number, _callback: ReplyCallback): void {}
  checkCode(_phone: number, _code: string, _callback: ReplyCallback): void {}
  checkBind(_callback: ReplyCallback): void {}
  getSetting(_callback: ReplyCallback): void {}
  sendSubscribe(_callback: ReplyCallback): void {}
  enterInvite(_text: string, _callback: ReplyCallback): void {}
  acceptInvite(_params: object, _callback: ReplyCallback): void {}
  openCustomerService(_params?: unknown): void {}

  // Functions that only some native shells offer
  authorize(_params: object | null, _callback: ReplyCallback): void {}
  enterPlatform(_params: object | null, _callback: ReplyCallback): void {}
  enterShareAndFeed(_params: object | null, _callback: ReplyCallback): void {}
  sendToDesktop(_params: object | null, _callback: ReplyCallback): void {}
  getAuthCode(_params: { readonly mobile?: string }, _callback: ReplyCallback): void {}
  bindMobile(_params: object | null, _callback: ReplyCallback): void {}
  bindMobileCheck(_callback: ReplyCallback): void {}
  recordActionToPlatform(_params: object): void {}
  hasChannelCenter(callback: ReplyCallback): void {
    callback();
  }
  openChannelCenter(_callback: ReplyCallback): void {}
  showShareMenu(_callback: ReplyCallback): void {}
  msgSecCheck(_text: string, _callback: ReplyCallback): void {}
  getQueryParams(_callback: ReplyCallback): void {}

  closePage(): void {
    globalThis.nativeRuntime?.closeExternalLink();
  }

  /** Shows a web page above a part of the game. */
  embedPage(address: string, area: Node): EmbeddedPage {
    return embedPage(address, area);
  }
  /** Top and right edge of the host's menu, in pixels from the top left corner. Default: a usual phone. */
  getMenuButton(): { readonly top: number; readonly right: number } {
    return { top: 26, right: 368 };
  }

  /** True if this edition offers rewarded videos. */
  protected get areAdsOpen(): boolean {
    return String(GameConfig.gameConfig().channelJsonConfigs?.isOpenAD) === '1';
  }

  /** Data about the order, player and server that the platform needs for a purchase. */
  getPayInfo(order: PayOrder) {
    const { player } = GlobalData;
    const server = AccountManager.it.getLoginServer()!;
    return {
      openId: AccountManager.it.getAccountInfo()!.openId,
      serverId: server.id,
      serverName: server.name,
      playerId: player.playerId,
      playerName: player.nickname,
      playerLevel: player.identityRefId,
      amount: order.amount,
      productId: order.productId,
      channelRechargeId: order.channelRechargeId,
      productName: order.productName,
      productDesc: order.productDesc,
      moneyType: 1,
      custom: order.gameOrderId,
      exchange: order.exchange,
      otherInfo: order.other,
      timeStamp: TimerUtils.nowTime(),
    };
  }

  /** Player data for `submitPlayerData`. All fields are set even before a role is loaded. */
  getPlayerInfo() {
    const { player } = GlobalData;
    const server = AccountManager.it.getLoginServer();
    const seconds = String(Math.floor(TimerUtils.nowTime() / Second));
    const guild = player.guildId;
    return {
      openId: AccountManager.it.getAccountInfo()?.openId ?? '',
      roleId: String(player.playerId),
      roleName: player.nickname,
      roleLevel: String(player.identityRefId),
      roleSex: '0',
      serverId: String(server?.id ?? 0),
      serverName: server?.name ?? '',
      roleCTime: seconds,
      partyName: guild ? String(guild) : NONE,
      roleType: NONE,
      roleChangeTime: seconds,
      vipLevel: String(player.vipLevel),
      diamond: String(ItemUtils.getResItemNum(eCURRENCY_INITIAL_TYPE.DIAMONDS)),
      moneyType: '钻石',
      custom: 'test',
    };
  }
}
