import { host } from '#framework/config/host';
import { PlatformType } from '#framework/enums/platform';
import { Global } from '#framework/util/Global';
import { SdkForTest } from './SdkForTest';
import { SdkPlatform } from './SdkPlatform';

export const SdkUtils = {
  /** Chooses the platform layer, once, before anything asks for it. */
  init(): void {
    SdkPlatform.instance = new SdkForTest();
  },

  /** Purchases hide in the mini game on iOS while it is under review. */
  get hideRecharge(): boolean {
    return host.isMiniGame && Global.platformName === PlatformType.IOS && Global.isAudit;
  },
};
