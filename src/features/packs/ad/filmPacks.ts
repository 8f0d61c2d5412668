import { host } from '#framework/config/host';

interface VideoPack {
  /**
   * If above 0, the player has to watch a rewarded video to get the pack. Such packs are only offered in the mini-game
   * host.
   */
  readonly watchAd: number;
}

export const isSoldOnPlatform = ({ watchAd }: VideoPack): boolean => host.isMiniGame || watchAd <= 0;

/**
 * Price of a pack that costs neither money nor items: `ad` if the player has to watch a rewarded video, otherwise
 * `free`.
 */
export const freePrice = ({ watchAd }: VideoPack): 'ad' | 'free' => (watchAd > 0 ? 'ad' : 'free');
