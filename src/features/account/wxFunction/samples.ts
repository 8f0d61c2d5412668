import { SdkPlatform } from '#platform/sdk/SdkPlatform';

export const samples = {
  /** As where the host says that she may subscribe. */
  WxSubView() {
    SdkPlatform.instance.getSetting = (callback) => callback({ code: 0 });
  },
};
