import { share } from '#framework/util/share';

/** 100 percent in ten-thousandths. */

const WHOLE = 10_000;

interface Card {
  readonly refId: number;
  readonly makeMoneyEffect: number;
}

interface OfferRule {
  readonly pushStage: number;
  readonly rechargeAmount: number;
  readonly dailyPushLimit: number;
  readonly pushLimit: number;
}

interface OfferContext {
  /** Current stage of the story. */
  readonly stage: number;
  /** Today's payments in VIP experience. */
  readonly charged: number;
  readonly dailyPushCount: number;
  readonly pushCount: number;
}

/** Bonus of the active cards on the income of each shop, in ten-thousandths. */
export const cardIncomeBonus = (cards: readonly Card[], isInEffect: (refId: number) => boolean): number =>
  cards.reduce((sum, card) => (isInEffect(card.refId) ? sum + card.makeMoneyEffect : sum), 0);

/** Effect of a card on prices or earnings in the story, in ten-thousandths: -2000 lowers prices by 20%. */
export const cardStoryEffect = (card: { readonly effect: readonly (readonly number[])[] | null } | null | undefined) =>
  card?.effect?.[0]?.[3] ?? 0;

/** Bonus of a card for gold found in the story. `change` is in ten-thousandths. */
export const cardStoryBonus = (change: number, sum: number): number => share(sum, Math.abs(change));

/** Part of a received sum that was the card's bonus. `change` is in ten-thousandths. */
export const addedByCard = (change: number, sum: number): number => sum - Math.ceil((sum * WHOLE) / (WHOLE + change));

export const canOfferCard = (rule: OfferRule | null | undefined, now: OfferContext): boolean =>
  !!rule &&
  now.stage > rule.pushStage &&
  now.charged >= rule.rechargeAmount &&
  now.dailyPushCount < rule.dailyPushLimit &&
  now.pushCount < rule.pushLimit;
