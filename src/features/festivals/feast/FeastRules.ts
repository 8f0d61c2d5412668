import type { RowOf } from '#data/ref/table';
import { Day, Minute } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import { parseRankRange } from '#framework/util/parseRankRange';
import type { MessageBody } from '#protocol/message';
import type { CmdReceptionBossScoreLog, CmdReceptionNegotiaveVO } from '#protocol/net';
import type { receptionBossRankRef, receptionBossRef, receptionNegotiaveRef, receptionShopRef } from './tables';

type Boss = RowOf<typeof receptionBossRef>;
type Negotiation = MessageBody<CmdReceptionNegotiaveVO>;

/** Types of events at the door (`type` in `receptionEventRef`). */
export const [CHOICE, HELP, NEGOTIATION] = [1, 2, 3] as const;
/** `type` of a boss log entry in which a player takes score from another one. */
export const PLUNDER = 2;
/** Types of packs in the shop (`type` in `receptionShopRef`). */
export const [FOOD, GIFT] = [1, 2] as const;
/** `resetType` of shop rows whose purchase limit resets at midnight. */
export const DAILY = 1;

/** Row with the price of the n-th purchase, from 1. The last row applies to all further purchases. */
export const nthPriceRow = <R>(rows: readonly R[], n: number): R | null => rows[Math.min(n, rows.length) - 1] ?? null;

// Bosses: guests who disrupt the feast at fixed times of the day

/** Start and end of a boss's visit on the day that begins at `dayStart`. */
export const bossVisitTimes = ({ startTime, duration }: Pick<Boss, 'startTime' | 'duration'>, dayStart: number) => {
  const start = dayStart + startTime * Minute;
  return { start, end: start + duration * Minute };
};

export const isBossPresent = (row: Boss, now: number, dayStart: number): boolean => {
  const { start, end } = bossVisitTimes(row, dayStart);
  return start <= now && now <= end;
};

interface Known {
  readonly refId: number;
  readonly hp: number | bigint;
}

/**
 * Start of today's visit, or of tomorrow's if the boss has already left or was defeated. `known` is the boss that the
 * server sent last.
 */
export function nextVisitStart(row: Boss, now: number, dayStart: number, known: Known | null = null): number {
  const { start, end } = bossVisitTimes(row, dayStart);
  const isHome = start <= now && known?.refId === row.refId && known.hp <= 0;
  return end < now || isHome ? start + Day : start;
}

/** Sorts bosses by the time of their visits: design tables may list them in any order. */
export const sortBossesByTime = (rows: readonly Boss[]): Boss[] => [...rows].sort((a, b) => a.startTime - b.startTime);

/**
 * The boss who is present or, between two visits, the last one. Before the day's first visit, that is the last one of
 * yesterday.
 */
export function currentOrLastBoss(all: readonly Boss[], now: number, dayStart: number): Boss | null {
  const rows = sortBossesByTime(all);
  const before = rows.findLast((row) => bossVisitTimes(row, dayStart).start <= now);
  return rows.find((row) => isBossPresent(row, now, dayStart)) ?? before ?? rows.at(-1) ?? null;
}

/** The boss to fight now or, if none is present, the next one. Skips a boss that was already defeated. */
export function currentOrNextBoss(
  all: readonly Boss[],
  now: number,
  dayStart: number,
  known: Known | null,
): Boss | null {
  const rows = sortBossesByTime(all);
  const next = rows.find((row) => {
    const isThere = !known || (known.refId === row.refId && known.hp > 0);
    return (isBossPresent(row, now, dayStart) && isThere) || bossVisitTimes(row, dayStart).start > now;
  });
  return next ?? rows[0] ?? null;
}

/** Reward band of a rank, or null. `max` is the last rank of a band. */
export const bandOfRank = (rows: readonly RowOf<typeof receptionBossRankRef>[], rank: number) =>
  (rank > 0 && rows.filter(({ max }) => rank <= max).sort((a, b) => a.max - b.max)[0]) || null;

/**
 * Whether the player can avenge a log entry: a plunder that cost the player score, was no revenge itself, and wasn't
 * avenged yet.
 */
export const canAvenge = (log: MessageBody<CmdReceptionBossScoreLog>, ownId: number): boolean =>
  log.type === PLUNDER && log.defId === ownId && Number(log.score) > 0 && !log.revenge && !log.srcUuid;

/** Factor by which purchased boosts raise the player's power. `effect` is the bonus of each boost in 1/10,000. */
export const strengtheningFactor = (count: number, effect: number): number => 1 + (count * effect) / 10_000;

// Negotiations: several players can persuade the same difficult guest

export const negotiationEnd = (
  { createTime }: Pick<Negotiation, 'createTime'>,
  row: Pick<RowOf<typeof receptionNegotiaveRef>, 'duration'> | null,
) => longToNumber(createTime) + (row?.duration ?? 0) * Minute;

export type NegotiationOutcome = 'open' | 'won' | 'timedOut';
export function negotiationOutcome(
  one: Negotiation,
  row: Parameters<typeof negotiationEnd>[1],
  now: number,
): NegotiationOutcome {
  if (longToNumber(one.hp) <= 0) return 'won';
  return now < negotiationEnd(one, row) ? 'open' : 'timedOut';
}

/** Sorts negotiations: open ones first, then those that the player hasn't joined, then those that were won. */
export const sortNegotiations = <N extends Negotiation>(all: readonly N[], isOpen: (one: N) => boolean): N[] => {
  const order = (one: N): number[] => [Number(!isOpen(one)), Number(Boolean(one.joinCount)), Number(!one.lastAttacker)];
  const compare = (a: number[], b: number[]): number => a.map((key, i) => key - b[i]!).find(Boolean) ?? 0;
  return [...all].sort((a, b) => compare(order(a), order(b)));
};

// Conversion of design tables to the format that all activities share

interface Band {
  readonly id: number;
  readonly name: string;
}

const numbersIn = (text = ''): number[] => (text.match(/\d+/g) ?? []).map(Number);

/**
 * Adds the range of ranks to each reward band, such as "4_10". This table only has names, so the range is parsed from
 * them: "第4-10名" is ranks 4 to 10, and "前10名" is all ranks up to 10. A name without a number, such as "冠军", is the next
 * rank. If only the last band has no number, it covers all remaining ranks.
 */
export function withRankRanges<B extends Band>(bands: readonly B[]): (B & { readonly places: string })[] {
  let last = 0;
  return [...bands]
    .sort((a, b) => a.id - b.id)
    .map((band, index, all) => {
      const numbers = numbersIn(band.name);
      const from = numbers.length > 1 ? numbers[0]! : last + 1;
      const isRest = index === all.length - 1 && numbersIn(all[index - 1]?.name).length > 0;
      last = numbers.at(-1) ?? (isRest ? Number.POSITIVE_INFINITY : from);
      return { ...band, places: `${from}_${last}` };
    });
}

export const hasRankReward = (place: number, bands: readonly Band[]): boolean =>
  withRankRanges(bands).some(({ places }) => parseRankRange(places).has(place));

/**
 * Converts a shop row to a pack. Food is sold for items, gifts for money or for free; the column of the other price is
 * ignored.
 */
export const createFeastPack = ({ cost, count: most, productId, ...row }: RowOf<typeof receptionShopRef>) => ({
  ...row,
  price: row.type === GIFT ? '' : cost,
  most,
  ...(row.type === GIFT && productId > 0 && { productId }),
});
export const createFeastGoal = <R extends { readonly count: number }>(row: R) => ({ ...row, goal: row.count });
