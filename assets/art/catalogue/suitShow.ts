import { catwalk, podium, showRing, spotlight, themeTicket, waitingForm } from '../scenes/catwalk';
import type { Rule } from './request';

export const suitShowRules: readonly Rule[] = [
  [/^ui\/fashionShow\/fsz_bg_01$/, catwalk],
  [/^ui\/fashionShow\/spotlight$/, spotlight],
  [/^ui\/fashionShow\/podium$/, podium],
  [/^ui\/fashionShow\/form$/, waitingForm],
  [/^ui\/fashionShow\/ring/, ({ name }) => showRing(name === 'ring')],
  [/^ui\/fashionShow\/theme_/, ({ number }) => themeTicket(number)],
];
