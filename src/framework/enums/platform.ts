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

/** Which edition this is, and whether it is a test build. */
export type WebsiteType =
  | 'internal'
  | 'external_test'
  | 'release'
  | 'external_test_tovik'
  | 'release_tovik'
  | 'release_tovik_ios'
  | 'external_test_plessa'
  | 'release_plessa'
  | 'external_test_durnam'
  | 'release_durnam'
  | 'external_test_kr'
  | 'release_kr'
  | 'external_test_vn'
  | 'release_vn'
  | 'external_test_zalto'
  | 'release_zalto'
  | 'external_test_fenwit'
  | 'release_fenwit';
