import type { RowOf } from '#data/ref/table';
import { Day, Minute } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import { rankRange } from '#framework/util/rankRange';
import type { Body } from '#protocol/message';
import type { CmdReceptionBossScoreLog, CmdReceptionNegotiaveVO } from '#protocol/net';
import type { receptionBossRankRef, receptionBossRef, receptionNegotiaveRef, receptionShopRef } from './tables';

/** The rules of the feast, for client and world. */

type Boss = RowOf<typeof receptionBossRef>;
type Negotiation = Body<CmdReceptionNegotiaveVO>;

/** Kinds of events. */
export const [CHOICE, HELP, NEGOTIATION] = [1, 2, 3] as const;
/** The kind of log that tells of a plunder. */
export const PLUNDER = 2;
/** Kinds of shop rows. */
export const [FOOD, GIFT] = [1, 2] as const;
/** Shop rows whose limit begins anew each day. */
export const DAILY = 1;

/** What the n-th purchase costs, counted from 1: beyond the last row the price stays. */
export const nthOf = <R>(rows: readonly R[], n: number): R | null => rows[Math.min(n, rows.length) - 1] ?? null;

// Guests that nobody can stand

/** When one sits at the table, on the day that begins at `dayStart`. */
export const windowOf = ({ startTime, duration }: Pick<Boss, 'startTime' | 'duration'>, dayStart: number) => {
  const start = dayStart + startTime * Minute;
  return { start, end: start + duration * Minute };
};

export const isSitting = (row: Boss, now: number, dayStart: number): boolean => {
  const { start, end } = windowOf(row, dayStart);
  return start <= now && now <= end;
};

interface Known {
  readonly refId: number;
  readonly hp: number | bigint;
}

/** When one comes next: today, or tomorrow once she has left, or was sent home. */
export function comesAt(row: Boss, now: number, dayStart: number, known: Known | null = null): number {
  const { start, end } = windowOf(row, dayStart);
  const isHome = start <= now && known?.refId === row.refId && known.hp <= 0;
  return end < now || isHome ? start + Day : start;
}

/** As they come: operators may list them in any order. */
export const inOrderOfDay = (rows: readonly Boss[]): Boss[] => [...rows].sort((a, b) => a.startTime - b.startTime);

/** Who sits there now, or who was there last: before the day's first, that is the last one of yesterday. */
export function bossByTime(all: readonly Boss[], now: number, dayStart: number): Boss | null {
  const rows = inOrderOfDay(all);
  const before = rows.findLast((row) => windowOf(row, dayStart).start <= now);
  return rows.find((row) => isSitting(row, now, dayStart)) ?? before ?? rows.at(-1) ?? null;
}

/** Whom to fight now or to wait for: one who was sent home is passed over. */
export function bossToMeet(all: readonly Boss[], now: number, dayStart: number, known: Known | null): Boss | null {
  const rows = inOrderOfDay(all);
  const next = rows.find((row) => {
    const isThere = !known || (known.refId === row.refId && known.hp > 0);
    return (isSitting(row, now, dayStart) && isThere) || windowOf(row, dayStart).start > now;
  });
  return next ?? rows[0] ?? null;
}

/** Each band goes up to its last place: the smallest that holds her is hers. */
export const bandOfRank = (rows: readonly RowOf<typeof receptionBossRankRef>[], rank: number) =>
  (rank > 0 && rows.filter(({ max }) => rank <= max).sort((a, b) => a.max - b.max)[0]) || null;

/** A plunder that she can still avenge. */
export const canAvenge = (log: Body<CmdReceptionBossScoreLog>, ownId: number): boolean =>
  log.type === PLUNDER && log.defId === ownId && Number(log.score) > 0 && !log.revenge && !log.srcUuid;

/** So much stronger she is after some encouragements, as a factor. */
export const strengthened = (count: number, effect: number): number => 1 + (count * effect) / 10_000;

// Negotiations

export const endOf = (
  { createTime }: Pick<Negotiation, 'createTime'>,
  row: Pick<RowOf<typeof receptionNegotiaveRef>, 'duration'> | null,
) => longToNumber(createTime) + (row?.duration ?? 0) * Minute;

export type Outcome = 'open' | 'won' | 'timedOut';
export function outcomeOf(one: Negotiation, row: Parameters<typeof endOf>[1], now: number): Outcome {
  if (longToNumber(one.hp) <= 0) return 'won';
  return now < endOf(one, row) ? 'open' : 'timedOut';
}

/** Open ones first, then those that she hasn't joined, then those that somebody ended. */
export const byUrgency = <N extends Negotiation>(all: readonly N[], isOpen: (one: N) => boolean): N[] => {
  const order = (one: N): number[] => [Number(!isOpen(one)), Number(Boolean(one.joinCount)), Number(!one.lastAttacker)];
  const compare = (a: number[], b: number[]): number => a.map((key, i) => key - b[i]!).find(Boolean) ?? 0;
  return [...all].sort((a, b) => compare(order(a), order(b)));
};

// Tables in the words of all activities

interface Band {
  readonly id: number;
  readonly name: string;
}

const numbersIn = (text = ''): number[] => (text.match(/\d+/g) ?? []).map(Number);

/**
 * Bands with their places, as other tables write those. Here only a name tells them: "第4-10名", or "前10名" for all up
 * to there. Without a number, "冠军" is the next place; behind counted ones, the last band is for everybody else.
 */
export function withPlaces<B extends Band>(bands: readonly B[]): (B & { readonly places: string })[] {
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

export const winsAt = (place: number, bands: readonly Band[]): boolean =>
  withPlaces(bands).some(({ places }) => rankRange(places).has(place));

/** Food costs things, a gift money or nothing: what operators leave in the other column doesn't count. */
export const packOf = ({ cost, count: most, productId, ...row }: RowOf<typeof receptionShopRef>) => ({
  ...row,
  price: row.type === GIFT ? '' : cost,
  most,
  ...(row.type === GIFT && productId > 0 && { productId }),
});
export const goalOf = <R extends { readonly count: number }>(row: R) => ({ ...row, goal: row.count });
