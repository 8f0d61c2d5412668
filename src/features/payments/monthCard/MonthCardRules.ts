import { share } from '#framework/util/share';

/** What client and world agree on about cards. */

const WHOLE = 10_000;

interface Card {
  readonly refId: number;
  readonly makeMoneyEffect: number;
}

interface Offer {
  readonly pushStage: number;
  readonly rechargeAmount: number;
  readonly dailyPushLimit: number;
  readonly pushLimit: number;
}

interface Asked {
  /** Where she is in the story. */
  readonly stage: number;
  /** What she charged today, in VIP experience. */
  readonly charged: number;
  readonly dailyPushCount: number;
  readonly pushCount: number;
}

/** What the cards in effect add to the income of each shop, in ten-thousandths. */
export const cardIncome = (cards: readonly Card[], isInEffect: (refId: number) => boolean): number =>
  cards.reduce((sum, card) => (isInEffect(card.refId) ? sum + card.makeMoneyEffect : sum), 0);

/** How a card changes what the story costs or brings, in ten-thousandths. */
export const storyChange = (card: { readonly effect: readonly (readonly number[])[] | null } | null | undefined) =>
  card?.effect?.[0]?.[3] ?? 0;

/** What a card saves or earns of a sum in the story. */
export const storyGain = (change: number, sum: number): number => share(sum, Math.abs(change));

/** How much of a sum that came in the story is what a card added. */
export const addedByCard = (change: number, sum: number): number => sum - Math.ceil((sum * WHOLE) / (WHOLE + change));

export const mayOffer = (rule: Offer | null | undefined, now: Asked): boolean =>
  !!rule &&
  now.stage > rule.pushStage &&
  now.charged >= rule.rechargeAmount &&
  now.dailyPushCount < rule.dailyPushLimit &&
  now.pushCount < rule.pushLimit;
