import type { RowOf } from '#data/ref/table';
import { Day, Minute } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import { parseRankRange } from '#framework/util/parseRankRange';
import type { MessageBody } from '#protocol/message';
import type { CmdReceptionBossScoreLog, CmdReceptionNegotiaveVO } from '#protocol/net';
import type { receptionBossRankRef, receptionBossRef, receptionNegotiaveRef, receptionShopRef } from './tables';

type Boss = RowOf<typeof receptionBossRef>;
type Negotiation = MessageBody<CmdReceptionNegotiaveVO>;

/** Types of guests at the door (`type` in `receptionEventRef`): with two offers, in need of help, or difficult. */
export const [CHOICE, HELP, NEGOTIATION] = [1, 2, 3] as const;
/** `type` of log entries about a player who took boss score from another player. */
export const PLUNDER_LOG_TYPE = 2;
/** Packs in the feast's shop (`type` in `receptionShopRef`): food costs items, gifts are free or cost money. */
export const [FOOD, GIFT] = [1, 2] as const;
/** `resetType` of packs in the feast's shop whose purchase limit resets at midnight. */
export const DAILY = 1;

/** Returns the row with the price of the n-th purchase, counted from 1. The last price applies to all later ones. */
export const nthPriceRow = <R>(rows: readonly R[], n: number): R | null => rows[Math.min(n, rows.length) - 1] ?? null;

// Bosses: guests who disrupt the feast at fixed times of the day

/** Start and end of a boss's visit on the day that begins at `dayStart`. */
export const bossVisitTimes = ({ startTime, duration }: Pick<Boss, 'startTime' | 'duration'>, dayStart: number) => {
  const start = dayStart + startTime * Minute;
  return { start, end: start + duration * Minute };
};

/** Whether it is the time of a boss's visit. Also true if the boss is already defeated. `dayStart` is midnight. */
export const isBossPresent = (row: Boss, now: number, dayStart: number): boolean => {
  const { start, end } = bossVisitTimes(row, dayStart);
  return start <= now && now <= end;
};

interface Known {
  readonly refId: number;
  readonly hp: number | bigint;
}

/** Start time of the boss's visit today, or tomorrow if today's visit is over or the boss was defeated. */
export function nextVisitStart(row: Boss, now: number, dayStart: number, known: Known | null = null): number {
  const { start, end } = bossVisitTimes(row, dayStart);
  const isHome = start <= now && known?.refId === row.refId && known.hp <= 0;
  return end < now || isHome ? start + Day : start;
}

/** Sorts bosses by the time of their visits: design tables may list them in any order. */
export const sortBossesByTime = (rows: readonly Boss[]): Boss[] => [...rows].sort((a, b) => a.startTime - b.startTime);

/** Returns the boss who is at the feast now or, if no boss is there, the last one who came. */
export function currentOrLastBoss(all: readonly Boss[], now: number, dayStart: number): Boss | null {
  const rows = sortBossesByTime(all);
  const before = rows.findLast((row) => bossVisitTimes(row, dayStart).start <= now);
  return rows.find((row) => isBossPresent(row, now, dayStart)) ?? before ?? rows.at(-1) ?? null;
}

/** Returns the boss that players can fight now or, if there is none, the next boss to come. */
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

/** Returns the reward row for a rank in the boss ranking. `max` is the last rank that a row covers. */
export const findBossRankReward = (rows: readonly RowOf<typeof receptionBossRankRef>[], rank: number) =>
  (rank > 0 && rows.filter(({ max }) => rank <= max).sort((a, b) => a.max - b.max)[0]) || null;

/** Whether the player can avenge a plunder: it cost score, was no revenge, and hasn't been avenged yet. */
export const canAvenge = (log: MessageBody<CmdReceptionBossScoreLog>, ownId: number): boolean =>
  log.type === PLUNDER_LOG_TYPE && log.defId === ownId && Number(log.score) > 0 && !log.revenge && !log.srcUuid;

/** Factor by which boosts raise the player's power. `effect`: bonus of each boost in hundredths of a per cent. */
export const strengtheningFactor = (count: number, effect: number): number => 1 + (count * effect) / 10_000;

// Negotiations

/** Server time at which a negotiation ends if the guest isn't persuaded before. */
export const negotiationEnd = (
  { createTime }: Pick<Negotiation, 'createTime'>,
  row: Pick<RowOf<typeof receptionNegotiaveRef>, 'duration'> | null,
) => longToNumber(createTime) + (row?.duration ?? 0) * Minute;

export type NegotiationOutcome = 'open' | 'won' | 'timedOut';
/** State of a negotiation at the time `now`. A persuaded guest stays "won" after the end. */
export function negotiationOutcome(
  one: Negotiation,
  row: Parameters<typeof negotiationEnd>[1],
  now: number,
): NegotiationOutcome {
  if (longToNumber(one.hp) <= 0) return 'won';
  return now < negotiationEnd(one, row) ? 'open' : 'timedOut';
}

/** Sorts negotiations: open before ended, then not yet joined before joined, then won before timed out. */
export const sortNegotiations = <N extends Negotiation>(all: readonly N[], isOpen: (one: N) => boolean): N[] => {
  const order = (one: N): number[] => [Number(!isOpen(one)), Number(Boolean(one.joinCount)), Number(!one.lastAttacker)];
  const compare = (a: number[], b: number[]): number => a.map((key, i) => key - b[i]!).find(Boolean) ?? 0;
  return [...all].sort((a, b) => compare(order(a), order(b)));
};

interface Band {
  readonly id: number;
  readonly name: string;
}

const numbersIn = (text = ''): number[] => (text.match(/\d+/g) ?? []).map(Number);

/**
 * Adds the range of ranks, such as "4_10", to each reward row. Parses it from names such as "第4-10名" or "前10名". A row
 * without a number in its name is for the next rank only. Exception: the last row is for all remaining ranks if the row
 * before has a number.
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

/** Whether one of the reward rows covers the rank `place`. */
export const hasRankReward = (place: number, bands: readonly Band[]): boolean =>
  withRankRanges(bands).some(({ places }) => parseRankRange(places).has(place));

/** Converts a row of the feast's shop to a pack. Food costs items; gifts are free or cost money. */
export const createFeastPack = ({ cost, count: most, productId, ...row }: RowOf<typeof receptionShopRef>) => ({
  ...row,
  price: row.type === GIFT ? '' : cost,
  most,
  ...(row.type === GIFT && productId > 0 && { productId }),
});
/** Copies the required number of a reward row from `count` to `goal`, where the shared goal code expects it. */
export const createFeastGoal = <R extends { readonly count: number }>(row: R) => ({ ...row, goal: row.count });
