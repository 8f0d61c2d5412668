import { cardIncomeBonus, cardStoryBonus, cardStoryEffect } from '#features/payments/monthCard/MonthCardRules';
import { monthlyCardRef } from '#features/payments/monthCard/tables';
import { eMonthCardType } from '#framework/enums/activities';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { deduct, type Goods, MONEY } from './goods';
import { loadRows } from './tables';

export interface MonthCard {
  /**
   * Time at which the card took effect. `days` count from the start of that day; they are negative for a permanent
   * card.
   */
  since: number;
  days: number;
  /** Day of the latest daily reward. */
  taken: number;
  /** How often the card was offered: in total, and on the day `offerDay`. */
  offers: number;
  offerDay: number;
  offersThatDay: number;
  /** Gold that the card would have saved or earned in the story. The player can claim it once the card is bought. */
  saved: number;
}

export const monthCardRows = loadRows(monthlyCardRef);

const memory = definePlayerState<Record<number, MonthCard>>('monthCards', () => ({}));

export function monthCardOf(player: Player, refId: number): MonthCard {
  const own = memory(player);
  own[refId] ??= { since: 0, days: 0, taken: 0, offers: 0, offerDay: 0, offersThatDay: 0, saved: 0 };
  return own[refId];
}

export function isMonthCardActive(player: Player, refId: number, day = player.world.clock.dayOf()): boolean {
  const card = memory(player)[refId];
  if (!card?.since) return false;
  const first = player.world.clock.dayOf(card.since);
  return day >= first && (card.days < 0 || day < first + card.days);
}

/** Bonus of the player's cards on the income of each shop, in ten-thousandths. */
export const monthCardIncome = (player: Player): number =>
  cardIncomeBonus(monthCardRows, (refId) => isMonthCardActive(player, refId));

const changeBy = (refId: number): number => cardStoryEffect(monthCardRows.get(refId));

/**
 * Charges the price of a step in the story. The silver card lowers it; without the card, the difference is added to
 * `saved`.
 */
export function payStoryStep(player: Player, priceAt: (change: number) => number): void {
  const { silver } = eMonthCardType;
  const [full, less] = [priceAt(0), priceAt(changeBy(silver))];
  const isOn = isMonthCardActive(player, silver);
  deduct(player, [{ id: MONEY, count: isOn ? less : full }]);
  if (!isOn) monthCardOf(player, silver).saved += full - less;
}

/** Adds the gold card's bonus to gold found in the story. Without the card, the bonus is added to `saved`. */
export function addGoldCardBonus(player: Player, goods: readonly Goods[]): readonly Goods[] {
  const { gold } = eMonthCardType;
  const isOn = isMonthCardActive(player, gold);
  return goods.map((one) => {
    if (one.id !== MONEY) return one;
    const more = cardStoryBonus(changeBy(gold), one.count);
    if (!isOn) monthCardOf(player, gold).saved += more;
    return isOn ? { ...one, count: one.count + more } : one;
  });
}
