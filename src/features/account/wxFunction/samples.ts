import { SdkPlatform } from '#platform/sdk/SdkPlatform';

export const sampleArguments = {
  /** Imitates a host in which the player hasn't subscribed yet. */
  WxSubView() {
    SdkPlatform.instance.getSetting = (callback) => callback({ code: 0 });
  },
};
