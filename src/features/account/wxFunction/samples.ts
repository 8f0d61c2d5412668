import { SdkPlatform } from '#platform/sdk/SdkPlatform';

export const sampleViewArguments = {
  /** Imitates a mini-game host whose messages the player hasn't subscribed to yet. */
  WxSubView() {
    SdkPlatform.instance.getSetting = (callback) => callback({ code: 0 });
  },
};
