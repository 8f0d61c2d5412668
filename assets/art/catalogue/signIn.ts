import { banner, poster } from '../posters';
import { dayGlow, dayLeaf, takenSeal } from '../signIn';
import type { Rule } from './request';

const month = { dye: 'coral', person: '101', goods: 'gifts', place: 'lanterns', motif: 'blossom' } as const;
const week = { dye: 'rose', person: '106', goods: 'clothes', place: 'roofs', motif: 'heart' } as const;

/** The calendars of gifts. */
export const signInRules: readonly Rule[] = [
  [/mothSignIn\/qd_2$/, () => dayLeaf('#ffdc8f')],
  [/mothSignIn\/qd_4$/, () => dayLeaf('#ffc9b8')],
  [/mothSignIn\/glow$/, () => dayGlow(134, 147)],
  [/sevenSign\/glow$/, () => dayGlow(166, 170)],
  [/mothSignIn\/taken$/, takenSeal],
  [/mothSignIn\/month$/, () => banner(0, month)],
  [/sevenSign\/week$/, () => banner(0, week)],
  [/sevenSign\/invite$/, () => poster(0, week)],
];
