import { carnivalBanner } from '../carnival';
import { egg, eggGlow, eggRateLabel, eggShell, nest } from '../eggs';
import { fairPicture } from '../fair';
import { extraValueBadge, giftCord, giftTag, offerTab } from '../giftMarks';
import { emptyOfferStage, type OfferMood, type OfferMotif, offerHeap, offerScene } from '../offerScenes';
import { petCardBack } from '../petBoard';
import { pet } from '../pets';
import { banner } from '../posters';
import { scaledArt } from '../svg';
import { token } from './marks';
import { choose, type PictureRule } from './request';

/** Posters of packs whose price is refunded later: colour scheme, person and motif. */
const refunds = [
  ['festive', '101', 'returning'],
  ['noble', '116', 'diamonds'],
  ['night', '110', 'money'],
] as const;

/** Banners of the growth funds: a player buys a fund, and then receives rewards for reaching goals. */
const funds = [
  { dye: 'jade', person: '112', goods: 'money', place: 'garden', motif: 'leaf' },
  { dye: 'gold', person: '111', goods: 'jewels', place: 'market', motif: 'star' },
  { dye: 'plum', person: '116', goods: 'honours', place: 'lanterns', motif: 'star' },
] as const;

/** Banners of pack offers, and of activities that give rewards for payments. */
const charges = {
  daily: { dye: 'coral', person: '114', goods: 'gifts', place: 'market', motif: 'sun' },
  total: { dye: 'indigo', person: '108', goods: 'jewels', place: 'lanterns', motif: 'star' },
  days: { dye: 'rose', person: '109', goods: 'sweets', place: 'roofs', motif: 'heart' },
  yuan: { dye: 'gold', person: '101', goods: 'gifts', place: 'market', motif: 'sun' },
  limited: { dye: 'plum', person: '106', goods: 'gifts', place: 'lanterns', motif: 'star' },
  monthly: { dye: 'jade', person: '104', goods: 'honours', place: 'garden', motif: 'moon' },
  diamonds: { dye: 'sky', person: '107', goods: 'jewels', place: 'roofs', motif: 'star' },
} as const;

/** Pictures of gifts, packs and other offers. */
export const giftPictureRules: readonly PictureRule[] = [
  [
    /^bg\/offer\/\w+-\w+-\w+$/,
    ({ name }) => {
      const [mood, person, motif] = name.split('-') as [OfferMood, string, OfferMotif];
      return offerScene(mood, person, motif);
    },
  ],
  [/^bg\/offerStage\/\w+$/, ({ name }) => emptyOfferStage(name as OfferMood)],
  [
    /^bg\/offerHeap\/\w+-\w+$/,
    ({ name }) => {
      const [mood, motif] = name.split('-') as [OfferMood, OfferMotif];
      return offerHeap(mood, motif);
    },
  ],
  [
    /zeroMoneyShopping\/img_lyg_\d+$/,
    ({ number }) => {
      const [mood, person, motif] = choose(refunds, number + refunds.length - 1);
      return offerScene(mood, person, motif);
    },
  ],
  [/zeroMoneyShopping\/lyg_7$/, offerTab],
  [/^ui\/btn\/an_6(_1)?$/, ({ name }) => giftTag(name === 'an_6')],
  [
    /^ui\/firstCharge\/cat$/,
    () => pet(0, { kind: 'cat', coat: 'ginger', marking: 'striped', face: 'happy', wear: 'bell' }),
  ],
  [/dynamicActivity\/charge\/\w+$/, ({ name }) => banner(0, charges[name as keyof typeof charges])],
  [/^ui\/sevenHappy\/banner\d$/, ({ number }) => carnivalBanner(number === 2 ? 'evening' : 'day')],
  [/growthFundNew\/fund\d$/, ({ number }) => banner(number, choose(funds, number + funds.length - 1))],
  [/^ui\/bg\/fair\w+$/, ({ name }) => fairPicture(name)],
  // Mark on bonus items, which the player gets on top of a purchase.
  [/^ui\/reward\/bonus$/, () => scaledArt(0.4, token('gift', '#f0647a'))],
  [/^ui\/limitGift\/cord$/, giftCord],
  [/^ui\/welfare\/rechargeEgg\/egg\d$/, ({ number }) => egg(number)],
  [/^ui\/talaash\/cardBack$/, petCardBack],
  [/^ui\/pet\/egg\d$/, ({ number }) => egg(number)],
  [/^ui\/pet\/egg(?:Top|Bottom)\d$/, ({ name, number }) => eggShell(number, name.includes('Top') ? 'top' : 'bottom')],
  [/^ui\/pet\/eggGlow\d$/, ({ number }) => eggGlow(number)],
  [
    /^ui\/pet\/(?:small)?nest(?:Back|Front)$/i,
    ({ name }) => nest(name.endsWith('Back') ? 'back' : 'front', name.startsWith('small')),
  ],
  [/^ui\/welfare\/rechargeEgg\/rate\d$/, ({ number }) => eggRateLabel(number)],
  [/^ui\/limitGift\/burst$/, extraValueBadge],
];
