import { giftDeliveryScene, hourTag, parcel } from '../express';
import { banner, card, poster } from '../posters';
import { calendarLeaf, claimedSeal, dayGlow } from '../signIn';
import type { PictureRule } from './request';

const month = { dye: 'coral', person: '101', goods: 'gifts', place: 'lanterns', motif: 'blossom' } as const;
const letters = { dye: 'indigo', person: 'herald', goods: 'letters', place: 'roofs', motif: 'heart' } as const;
const weekend = { dye: 'jade', person: '109', goods: 'sweets', place: 'garden', motif: 'sun' } as const;
const week = { dye: 'rose', person: '106', goods: 'clothes', place: 'street', motif: 'heart' } as const;

/** Looks of the cards for limited-time activities, by file name. */
const limited = {
  earnings: { dye: 'gold', person: '111', goods: 'money', place: 'market', motif: 'star' },
  days: { dye: 'rose', person: '109', goods: 'sweets', place: 'roofs', motif: 'heart' },
  partners: { dye: 'indigo', person: '108', goods: 'honours', place: 'roofs', motif: 'star' },
} as const;

/** Pictures for sign-in rewards and other free gifts. */
export const signInPictureRules: readonly PictureRule[] = [
  [/mothSignIn\/qd_2$/, () => calendarLeaf('#ffdc8f')],
  [/mothSignIn\/qd_4$/, () => calendarLeaf('#ffc9b8')],
  [/mothSignIn\/glow$/, () => dayGlow(134, 147)],
  [/sevenSign\/glow$/, () => dayGlow(166, 170)],
  [/mothSignIn\/taken$|common\/gg_81$/, claimedSeal],
  [/mothSignIn\/month$/, () => banner(0, month)],
  [/sevenSign\/week$/, () => banner(0, week)],
  [/sevenSign\/invite$/, () => poster(0, week)],
  [/limitActivity\/\w+$/, ({ name }) => card(0, limited[name as keyof typeof limited])],
  [/welfare\/push\/banner$/, () => banner(0, letters)],
  [/welfare\/push\/wb_04$/, () => poster(0, letters)],
  [/welfare\/push\/wb_03$/, () => poster(0, { ...letters, dye: 'coral', person: '102', place: 'market' })],
  [/welfare\/weekend$/, () => banner(0, weekend)],
  [/welfare\/express\/street$/, giftDeliveryScene],
  [/welfare\/express\/parcel$/, parcel],
  [/welfare\/express\/tag$/, hourTag],
];
