import type { Reply } from './SdkPlatform';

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

/**
 * Functions that the mini-game host offers. The mini game's package provides this object as `WxSDK` before the game's
 * scripts run. Replies are objects or JSON text.
 */
export interface MiniGameHost {
  /** `gameId` and `siteId` identify the game at the host. */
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
  /** Hides the host's own loading screen. */
  hideWxLoading(): void;
  onError(handler: (error: unknown) => void): void;
  /** Registers a handler for low memory. `level` is the severity of the host's warning. */
  onMemoryWarning(handler: (level?: unknown) => void): void;
  keepScreenOn(): void;
  /** Position of the host's menu, which covers a corner of the game. */
  getMenuButton(): { readonly top: number; readonly right: number };
  collectGarbage(): void;
}

declare global {
  var WxSDK: MiniGameHost | undefined;
}
