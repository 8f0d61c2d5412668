import type { ReplyCallback } from './SdkPlatform';

/** Device data from the mini-game host. Lengths are in logical pixels. */
export interface SystemInformation {
  readonly platform?: string;
  readonly model?: string;
  readonly brand?: string;
  readonly system?: string;
  readonly screenWidth?: number;
  readonly screenHeight?: number;
  readonly safeArea?: { readonly top?: number };
  readonly memberButton?: { readonly bottom: number };
}

/** Functions of the mini-game host. The mini game's package defines them as `WxSDK` before the game's scripts run. */
export interface MiniGameHost {
  /** Starts the host's SDK. The host has assigned the ids and the key to this game (see `buildSettings.miniGame`). */
  init(appId: string, appKey: string, unused: '', gameId: string, siteId: string, callback: ReplyCallback): void;
  login(callback: ReplyCallback): void;
  pay(order: object, callback: ReplyCallback): void;
  submit(kind: string, player: object): void;
  setClipboardData(text: string): void;
  enterInvite(card: string, callback: ReplyCallback): void;
  acceptInvite(params: object, callback: ReplyCallback): void;
  sendCode(phone: number, openId: string, callback: ReplyCallback): void;
  checkCode(phone: number, code: string, openId: string, callback: ReplyCallback): void;
  checkBind(openId: string, callback: ReplyCallback): void;
  getSetting(callback: ReplyCallback): void;
  sendSubscribe(callback: ReplyCallback): void;
  watchAD(callback: ReplyCallback): void;
  getSystemInfo(): SystemInformation;
  loadFont(name: string, address: string, callback: ReplyCallback): string;
  /** Hides the host's own loading screen. */
  hideWxLoading(): void;
  onError(handler: (error: unknown) => void): void;
  /** Registers a handler for low memory. `level` is the severity of the host's warning. */
  onMemoryWarning(handler: (level?: unknown) => void): void;
  keepScreenOn(): void;
  /** Top and right edge of the host's menu, in pixels from the top left corner of the screen. */
  getMenuButton(): { readonly top: number; readonly right: number };
  collectGarbage(): void;
}

declare global {
  var WxSDK: MiniGameHost | undefined;
}
