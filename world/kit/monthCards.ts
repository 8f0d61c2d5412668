import { cardIncomeBonus, cardStoryBonus, cardStoryEffect } from '#features/payments/monthCard/MonthCardRules';
import { monthlyCardRef } from '#features/payments/monthCard/tables';
import { eMonthCardType } from '#framework/enums/activities';
import type { Player } from '../Player';
import { definePlayerState } from './defineState';
import { deduct, type Goods, MONEY } from './goods';
import { loadRows } from './tables';

export interface MonthCard {
  /**
   * Time at which the monthly card became active; 0 if the player never had the card. `days` is the number of days on
   * which the card is active, including the first day; negative for a permanent card.
   */
  since: number;
  days: number;
  /** Day on which the player last claimed the card's daily reward, in days since the epoch. */
  taken: number;
  /** `offers` counts how often the client advertised the card, `offersThatDay` how often on the day `offerDay`. */
  offers: number;
  offerDay: number;
  offersThatDay: number;
  /** Gold that the player missed in the story without this card. Can be claimed after buying the card. */
  saved: number;
}

export const monthCardRows = loadRows(monthlyCardRef);

const memory = definePlayerState<Record<number, MonthCard>>('monthCards', () => ({}));

export function monthCardOf(player: Player, refId: number): MonthCard {
  const own = memory(player);
  own[refId] ??= { since: 0, days: 0, taken: 0, offers: 0, offerDay: 0, offersThatDay: 0, saved: 0 };
  return own[refId];
}

/** Whether a monthly card is active on a day, given in days since the epoch. */
export function isMonthCardActive(player: Player, refId: number, day = player.world.clock.dayOf()): boolean {
  const card = memory(player)[refId];
  if (!card?.since) return false;
  const first = player.world.clock.dayOf(card.since);
  return day >= first && (card.days < 0 || day < first + card.days);
}

/** Income bonus that the player's active monthly cards give to each shop, in ten-thousandths. */
export const monthCardIncomeBonus = (player: Player): number =>
  cardIncomeBonus(monthCardRows, (refId) => isMonthCardActive(player, refId));

const storyEffectOf = (refId: number): number => cardStoryEffect(monthCardRows.get(refId));

/** Charges for a story step; an active silver card lowers the price. `priceAt(-2000)` is the price at 20% off. */
export function payStoryStep(player: Player, priceAt: (change: number) => number): void {
  const { silver } = eMonthCardType;
  const [full, less] = [priceAt(0), priceAt(storyEffectOf(silver))];
  const isOn = isMonthCardActive(player, silver);
  deduct(player, [{ id: MONEY, count: isOn ? less : full }]);
  if (!isOn) monthCardOf(player, silver).saved += full - less;
}

/** Adds the gold monthly card's bonus to gold in story rewards. Without the card, records the missed bonus. */
export function addGoldCardBonus(player: Player, goods: readonly Goods[]): readonly Goods[] {
  const { gold } = eMonthCardType;
  const isOn = isMonthCardActive(player, gold);
  return goods.map((one) => {
    if (one.id !== MONEY) return one;
    const more = cardStoryBonus(storyEffectOf(gold), one.count);
    if (!isOn) monthCardOf(player, gold).saved += more;
    return isOn ? { ...one, count: one.count + more } : one;
  });
}
