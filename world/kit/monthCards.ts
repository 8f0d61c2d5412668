import { cardIncome, storyChange, storyGain } from '#features/payments/monthCard/MonthCardRules';
import { monthlyCardRef } from '#features/payments/monthCard/tables';
import { eMonthCardType } from '#framework/enums/activities';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { deduct, type Goods, MONEY } from './goods';
import { loadRows } from './tables';

export interface Card {
  /** When it took effect; days count from that midnight, fewer than none are for ever. */
  since: number;
  days: number;
  /** The day of its last daily reward. */
  taken: number;
  /** How often it was offered, in all and on one day. */
  offers: number;
  offerDay: number;
  offersThatDay: number;
  /** What it would have saved or earned in the story while she had none. */
  saved: number;
}

export const monthCards = loadRows(monthlyCardRef);

const memory = definePlayerState<Record<number, Card>>('monthCards', () => ({}));

export function cardOf(player: Player, refId: number): Card {
  const own = memory(player);
  own[refId] ??= { since: 0, days: 0, taken: 0, offers: 0, offerDay: 0, offersThatDay: 0, saved: 0 };
  return own[refId];
}

export function isCardOn(player: Player, refId: number, day = player.world.clock.dayOf()): boolean {
  const card = memory(player)[refId];
  if (!card?.since) return false;
  const first = player.world.clock.dayOf(card.since);
  return day >= first && (card.days < 0 || day < first + card.days);
}

/** What her cards add to the income of each shop, in ten-thousandths. */
export const cardIncomeOf = (player: Player): number => cardIncome(monthCards, (refId) => isCardOn(player, refId));

const changeBy = (refId: number): number => storyChange(monthCards.get(refId));

/** Pays a step of the story, for less with the silver card; who has none saves up what it would have spared her. */
export function payStep(player: Player, priceAt: (change: number) => number): void {
  const { silver } = eMonthCardType;
  const [full, less] = [priceAt(0), priceAt(changeBy(silver))];
  const isOn = isCardOn(player, silver);
  deduct(player, [{ id: MONEY, count: isOn ? less : full }]);
  if (!isOn) cardOf(player, silver).saved += full - less;
}

/** The gold card brings more of the money that is found on the way, or saves it up. */
export function storyFinds(player: Player, goods: readonly Goods[]): readonly Goods[] {
  const { gold } = eMonthCardType;
  const isOn = isCardOn(player, gold);
  return goods.map((one) => {
    if (one.id !== MONEY) return one;
    const more = storyGain(changeBy(gold), one.count);
    if (!isOn) cardOf(player, gold).saved += more;
    return isOn ? { ...one, count: one.count + more } : one;
  });
}
