import { host } from '#framework/config/host';

interface FilmPack {
  /** Above 0: the pack costs a rewarded video, and is sold only in the mini-game host. */
  readonly watchAd: number;
}

export const isSoldHere = ({ watchAd }: FilmPack): boolean => host.isMiniGame || watchAd <= 0;

/** Price of a pack that costs neither money nor items: a rewarded video or nothing. */
export const freePrice = ({ watchAd }: FilmPack): 'ad' | 'free' => (watchAd > 0 ? 'ad' : 'free');
