import type { Reply } from './SdkPlatform';

/** What the host tells of the device. Lengths are its own points. */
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

/**
 * What the host of a mini game offers: its package puts this object in place, as `WxSDK`, before the game's scripts.
 * Replies are records, or their JSON text.
 */
export interface MiniGameHost {
  /** The two last texts are the game's numbers at the host. */
  init(appId: string, appKey: string, unused: '', gameId: string, siteId: string, callback: Reply): void;
  login(callback: Reply): void;
  pay(order: object, callback: Reply): void;
  submit(kind: string, player: object): void;
  setClipboardData(text: string): void;
  enterInvite(card: string, callback: Reply): void;
  acceptInvite(params: object, callback: Reply): void;
  sendCode(phone: number, openId: string, callback: Reply): void;
  checkCode(phone: number, code: string, openId: string, callback: Reply): void;
  checkBind(openId: string, callback: Reply): void;
  getSetting(callback: Reply): void;
  sendSubscribe(callback: Reply): void;
  watchAD(callback: Reply): void;
  getSystemInfo(): SystemInformation;
  loadFont(name: string, address: string, callback: Reply): string;
  /** Takes away the host's own loading screen. */
  hideWxLoading(): void;
  onError(handler: (error: unknown) => void): void;
  /** The level tells how little is left. */
  onMemoryWarning(handler: (level?: unknown) => void): void;
  keepScreenOn(): void;
  /** The host's menu, which lies over the game. */
  getMenuButton(): { readonly top: number; readonly right: number };
  collectGarbage(): void;
}

declare global {
  var WxSDK: MiniGameHost | undefined;
}
