import { host } from '#framework/config/host';

interface VideoPack {
  /** Above 0: the pack costs a rewarded video, and is sold only in the mini-game host. */
  readonly watchAd: number;
}

export const isSoldOnPlatform = ({ watchAd }: VideoPack): boolean => host.isMiniGame || watchAd <= 0;

/** Price of a pack that costs neither money nor items: a rewarded video or nothing. */
export const freePrice = ({ watchAd }: VideoPack): 'ad' | 'free' => (watchAd > 0 ? 'ad' : 'free');
