import { host } from '#framework/config/host';

interface FilmPack {
  /** It costs a film: such packs exist only in the mini-game host. */
  readonly watchAd: number;
}

export const isSoldHere = ({ watchAd }: FilmPack): boolean => host.isMiniGame || watchAd <= 0;

/** What a pack asks for that costs neither money nor things. */
export const freePrice = ({ watchAd }: FilmPack): 'ad' | 'free' => (watchAd > 0 ? 'ad' : 'free');
