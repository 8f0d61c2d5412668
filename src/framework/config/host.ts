import { PlatformType } from '../enums/platform';

/** Environment in which the client runs. The platform layer sets it first at start-up; both are false in a browser. */
export const host = { isNative: false, isMiniGame: false };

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

export function detectPlatformName(agent: string): string {
  return systems.find(([name]) => name.test(agent))?.[1] ?? PlatformType.PC;
}
