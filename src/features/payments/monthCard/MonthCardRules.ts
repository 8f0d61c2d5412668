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
  /** Id of the player's current stage in the story. */
  readonly stage: number;
  /** Total of the player's payments today, in VIP experience. */
  readonly charged: number;
  readonly dailyPushCount: number;
  readonly pushCount: number;
}

/** Total bonus that the player's active cards give to the income of each shop, in ten-thousandths. */
export const cardIncomeBonus = (cards: readonly Card[], isInEffect: (refId: number) => boolean): number =>
  cards.reduce((sum, card) => (isInEffect(card.refId) ? sum + card.makeMoneyEffect : sum), 0);

/** Change of prices or earnings in the story by a card, in ten-thousandths: -2000 lowers prices by 20%. */
export const cardStoryEffect = (card: { readonly effect: readonly (readonly number[])[] | null } | null | undefined) =>
  card?.effect?.[0]?.[3] ?? 0;

/** Gold that a card adds to `sum` gold found in the story. `change` is the card's bonus in ten-thousandths. */
export const cardStoryBonus = (change: number, sum: number): number => share(sum, Math.abs(change));

/** Gold that a card has added to the received `sum`. `change` is the card's bonus in ten-thousandths. */
export const goldAddedByCard = (change: number, sum: number): number =>
  sum - Math.ceil((sum * WHOLE) / (WHOLE + change));

/** Whether the client may advertise a monthly card now. False without a rule. */
export const canOfferCard = (rule: OfferRule | null | undefined, now: OfferContext): boolean =>
  !!rule &&
  now.stage > rule.pushStage &&
  now.charged >= rule.rechargeAmount &&
  now.dailyPushCount < rule.dailyPushLimit &&
  now.pushCount < rule.pushLimit;
