import { PlatformType } from '../enums/platform';

/** Whether the client runs in a native app or in a mini-game host; both are false in a browser. Set at start-up. */
export const host = { isNative: false, isMiniGame: false };

/** Kind of host, as a value of `PlatformType`: app, website or mini-game. */
export function appTypeOf({ isNative, isMiniGame }: typeof host): string {
  if (isNative) return PlatformType.APP;
  return isMiniGame ? PlatformType.WX : PlatformType.WEB;
}

const systems: readonly [RegExp, string][] = [
  [/android/i, PlatformType.ANDROID],
  [/iphone|ipad|ipod/i, PlatformType.IOS],
  [/mac/i, PlatformType.MAC],
  [/win/i, PlatformType.WIN],
];

/** Name of the operating system, from the browser's user agent; "pc" if it is unknown. */
export function detectPlatformName(agent: string): string {
  return systems.find(([name]) => name.test(agent))?.[1] ?? PlatformType.PC;
}
