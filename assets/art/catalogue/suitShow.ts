import { catwalk, podium, progressRing, spotlight, suitShowTicket, tulleDressForm } from '../scenes/catwalk';
import type { PictureRule } from './request';

export const suitShowPictureRules: readonly PictureRule[] = [
  [/^ui\/fashionShow\/fsz_bg_01$/, catwalk],
  [/^ui\/fashionShow\/spotlight$/, spotlight],
  [/^ui\/fashionShow\/podium$/, podium],
  [/^ui\/fashionShow\/form$/, tulleDressForm],
  [/^ui\/fashionShow\/ring/, ({ name }) => progressRing(name === 'ring')],
  [/^ui\/fashionShow\/theme_/, ({ number }) => suitShowTicket(number)],
];
