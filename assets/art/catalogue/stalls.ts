import {
  coinJar,
  marketAreaButton,
  marketValley,
  nightMarket,
  nightMarketCorner,
  nightMarketPoster,
  nightStall,
  ownAwning,
  stallBack,
  stallFront,
  stallStreet,
} from '../scenes/stalls';
import type { PictureRule } from './request';

/** Pictures of the streets with the partners' stalls, and of the night market. */
export const stallPictureRules: readonly PictureRule[] = [
  [/^ui\/bg\/stall-\d$/, ({ number }) => stallStreet(number)],
  [/^ui\/stall\/valley$/, marketValley],
  [/^ui\/stall\/night$/, nightMarket],
  [/^ui\/stall\/nightCorner$/, nightMarketCorner],
  [/^ui\/stall\/nightPoster$/, nightMarketPoster],
  [/^ui\/stall\/quarter-\d$/, ({ number }) => marketAreaButton(number)],
  [/^single\/stall\/back-\d-\d$/, ({ name }) => stallBack(name.slice('back-'.length))],
  [/^single\/stall\/front-\d-\d$/, ({ name }) => stallFront(name.slice('front-'.length))],
  [/^ui\/stall\/mine$/, ownAwning],
  [/^ui\/stall\/jar\d$/, ({ number }) => coinJar(number)],
  [/^single\/stall\/night-\d+$/, ({ number }) => nightStall(number)],
];
