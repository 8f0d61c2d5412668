export const PlatformType = {
  UNKNOWN: 'unknown',
  APP: 'app',
  WEB: 'web',
  WX: 'wc_game',
  ANDROID: 'android',
  IOS: 'ios',
  PC: 'pc',
  MAC: 'mac',
  WIN: 'windows',
} as const;
