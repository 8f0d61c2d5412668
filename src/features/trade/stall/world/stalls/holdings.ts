import { talentRef } from '#features/partners/talent/tables';
import { HOUR, MINUTE } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { constantNumber } from '#world/kit/constants';
import { defineAreaState, definePlayerState, defineServerState } from '#world/kit/defineState';
import { grant } from '#world/kit/goods';
import { talentOf } from '#world/kit/partners';
import { requirePlayer } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import {
  baseIncome,
  earnedSince,
  homeIncomeBonus,
  incomePerMinute,
  isUnlocked,
  KFStallType,
  placeIncome,
  STALL_TEAM_SIZE,
} from '../../StallRules';
import { kfStallRef, kfStallRewardRef, stallAreaRef, stallRef, stallTeamRef } from '../../tables';
import { addToStallRanking } from './weeks';

/** Item id of the coins that stalls earn. */
export const STALL_COIN = 205016;

/** Stalls on the streets. Each server has its own. */
export const streetStalls = loadRows(stallRef);
export const stallAreas = loadRows(stallAreaRef);
/** Stalls on the night market, which several servers share. */
export const nightStalls = loadRows(kfStallRef);
const pay = loadRows(kfStallRewardRef);
const teams = loadRows(stallTeamRef);
const partnerRows = loadRows(talentRef);

/** Identifies a place for one team at a stall. Street stalls have one place, night market stalls up to five. */
export interface StallPlaceKey {
  readonly stall: number;
  readonly index: number;
}

/** Health that defenders had lost at the time `at`, from 0 to 1, by index in the team. They recover over time. */
interface Wounds {
  readonly at: number;
  readonly lost: Readonly<Record<number, number>>;
}

/** Team that holds a place at a stall and earns income there until the time `end`. */
export interface Holding extends StallPlaceKey {
  readonly player: number;
  readonly team: number;
  readonly partners: readonly number[];
  readonly since: number;
  end: number;
  /** Income bonus for partners who come from the country where the stall is, in ten-thousandths. */
  readonly addition: number;
  /** Number of times that the team's stay at the stall was extended, by payment type. */
  readonly longer: [gold: number, diamonds: number];
  /** Whether this is the player's first stall ever, which bots don't attack. */
  readonly isFirst: boolean;
}

interface Market {
  holdings: Holding[];
  /** Lost health of the defenders at each place, by stall and index of the place: "12_1". */
  readonly wounds: Record<string, Wounds>;
  /** Stars that the guilds' stalls have lost on `day`, by stall. */
  stars: Record<number, number>;
  day: number;
}

const empty = (): Market => ({ holdings: [], wounds: {}, stars: {}, day: 0 });
const streets = defineServerState('stalls', empty);
const night = defineAreaState('nightStalls', empty);

export const isNightStall = (stall: number): boolean => nightStalls.get(stall) !== undefined;
/** Saved state of the stalls in the same market: the streets of one server, or the night market. */
export const marketOf = (player: Player, stall: number): Market => (isNightStall(stall) ? night : streets)(player);
/** Saved state of all stalls on the player's server, and on the night market that several servers share. */
export const marketsOf = (player: Player): readonly [streets: Market, night: Market] => [
  streets(player),
  night(player),
];

export const woundsKey = ({ stall, index }: StallPlaceKey): string => `${stall}_${index}`;

/** Team that holds a place; undefined if the place is free. */
export const holdingAt = (player: Player, { stall, index }: StallPlaceKey): Holding | undefined =>
  marketOf(player, stall).holdings.find((one) => one.stall === stall && one.index === index);
/** Teams that hold a place at this stall, sorted by place. */
export const holdingsInStall = (player: Player, stall: number): Holding[] =>
  marketOf(player, stall)
    .holdings.filter((one) => one.stall === stall)
    .sort((a, b) => a.index - b.index);
/** All places that the player's teams hold, on the streets and on the night market. */
export const holdingsOf = (player: Player): Holding[] =>
  marketsOf(player).flatMap(({ holdings }) => holdings.filter((one) => one.player === player.id));

const hadOne = definePlayerState('stallKeeper', () => ({ hadOne: false }));

/** Income per minute of a place. `addition` is the bonus in ten-thousandths, which only counts on the streets. */
export function incomePerMinuteAt({ stall, index }: StallPlaceKey, addition = 0): number {
  const row = streetStalls.get(stall);
  if (row) return incomePerMinute(baseIncome(row), addition);
  return placeIncome(pay.by('stallRefId', stall), nightStalls.get(stall)!.stallType, index);
}

/** Coins earned so far. Streets pay for full minutes, the night market also for parts of a minute. */
export function earnedCoins({ world }: Player, holding: Holding): number {
  const income = incomePerMinuteAt(holding, holding.addition);
  const now = world.clock.now();
  if (isNightStall(holding.stall)) return Math.floor((income * (Math.min(now, holding.end) - holding.since)) / MINUTE);
  return earnedSince(income, { showTime: holding.since, endTime: holding.end }, now);
}

/** Returns the first unlocked team that holds no stall. Refuses the request if there is none. */
export function requireFreeTeam(player: Player): number {
  const out = holdingsOf(player).map(({ team }) => team);
  const row = teams.find((one) => isUnlocked(one, player.record) && !out.includes(one.stallTeamRefId));
  if (!row) throw new Refusal('队伍都在外面守摊呢');
  return row.stallTeamRefId;
}

export const partnerIdsAtStalls = (player: Player): number[] => holdingsOf(player).flatMap(({ partners }) => partners);

/** Refuses a team that doesn't have six different partners, or that has a partner who is at another stall. */
export function requireFreePartners(player: Player, partners: readonly number[]): void {
  const isWhole = partners.length === STALL_TEAM_SIZE && new Set(partners).size === STALL_TEAM_SIZE;
  if (!isWhole || partners.some((id) => !talentOf(player, id))) throw new Refusal('要六位伙伴一起去');
  const busy = partnerIdsAtStalls(player);
  if (partners.some((id) => busy.includes(id))) throw new Refusal('有伙伴正在守别的摊');
}

/** Country whose partners earn a bonus at the stall. 0 on the night market, which has no bonus. */
function bonusCountryOf(stall: number): number {
  const row = streetStalls.get(stall);
  return row ? stallAreas.get(row.stallAreaRefId)!.country : 0;
}

interface HoldingOptions {
  readonly partners: readonly number[];
  readonly team?: number;
  readonly since?: number;
}

/** Gives a team a place at a stall, from now on or from the time `since`. The place must be free. */
export function startHolding(
  player: Player,
  place: StallPlaceKey,
  { partners, team = 1, since }: HoldingOptions,
): Holding {
  const begun = since ?? player.world.clock.now();
  const own = hadOne(player);
  const countries = partners.map((id) => partnerRows.get(id)?.country ?? 0);
  const holding: Holding = {
    stall: place.stall,
    index: place.index,
    player: player.id,
    team,
    partners,
    longer: [0, 0],
    since: begun,
    end: begun + constantNumber('stallHours') * HOUR,
    isFirst: !own.hadOne,
    addition: homeIncomeBonus(countries, bonusCountryOf(place.stall)),
  };
  own.hadOne = true;
  const market = marketOf(player, place.stall);
  delete market.wounds[woundsKey(place)];
  market.holdings.push(holding);
  recordAction(player, 'stall');
  return holding;
}

/**
 * Removes a team from its stall, and pays its player the income minus the coins `taken` by an attacker. Returns the
 * payment.
 */
export function endHolding(any: Player, holding: Holding, taken = 0): number {
  const market = marketOf(any, holding.stall);
  const player = requirePlayer(any.world, holding.player);
  const count = earnedCoins(player, holding) - taken;
  market.holdings = market.holdings.filter((one) => one !== holding);
  delete market.wounds[woundsKey(holding)];
  if (!player.isNeighbour) {
    addToStallRanking(player, isNightStall(holding.stall), count);
    if (count > 0) grant(player, [{ id: STALL_COIN, count }]);
  }
  return count;
}

export const allPlacesInStall = (stall: number): StallPlaceKey[] =>
  Array.from({ length: nightStalls.get(stall)?.maxPlayers ?? 1 }, (_, i) => ({ stall, index: i + 1 }));

export const isGuildStall = (stall: number): boolean => nightStalls.get(stall)?.stallType === KFStallType.guild;

/** Number of stars that each guild's stall has lost today. Attackers take a star with each won fight. */
export function starsLostToday(player: Player): Record<number, number> {
  const market = night(player);
  const today = player.world.clock.dayOf();
  if (market.day !== today) Object.assign(market, { day: today, stars: {} });
  return market.stars;
}
