import { host } from '#framework/config/host';

interface VideoPack {
  /** If above 0, the pack costs a rewarded video. Such packs only exist when the game runs in a mini-game host. */
  readonly watchAd: number;
}

/** Whether this platform sells the pack. Packs that cost a rewarded video are only sold in a mini-game host. */
export const isSoldOnPlatform = ({ watchAd }: VideoPack): boolean => host.isMiniGame || watchAd <= 0;

/** Price of a free pack: `ad` if the player has to watch a rewarded video for the pack, otherwise `free`. */
export const freePrice = ({ watchAd }: VideoPack): 'ad' | 'free' => (watchAd > 0 ? 'ad' : 'free');
