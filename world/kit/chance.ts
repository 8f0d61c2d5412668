import { pickRandom } from '#framework/util/pickRandom';
/** Numbers from 0 up to 1. The same seed always throws the same. */
export function dice(...seed: (string | number)[]): () => number {
  let state = 0x811c9dc5;
  for (const letter of seed.join(' ')) state = Math.imul(state ^ letter.codePointAt(0)!, 0x01000193);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

interface Terms<R> {
  /** Of so many draws in a row (`within`) at least one brings such a row. The player's memory counts those without. */
  readonly sure?: { readonly is: (row: R) => boolean; readonly within: number; readonly luck: { missed: number } };
  /** What can't come; `won` is what came so far, for things that come only once. */
  readonly without?: (row: R, won: readonly R[]) => boolean;
  readonly random?: () => number;
}

/** Draws from rows by their `weight`, alike where they have none. An empty pool ends the draw early. */
export function draw<R extends object>(
  pool: readonly R[],
  times: number,
  { sure, without, random = Math.random }: Terms<R> = {},
): R[] {
  const won: R[] = [];
  while (won.length < times) {
    const open = without ? pool.filter((row) => !without(row, won)) : pool;
    const promised = sure && sure.luck.missed + 1 >= sure.within ? open.filter(sure.is) : [];
    const row = one(promised.length > 0 ? promised : open, random);
    if (!row) break;
    if (sure) sure.luck.missed = sure.is(row) ? 0 : sure.luck.missed + 1;
    won.push(row);
  }
  return won;
}

function one<R extends object>(rows: readonly R[], random: () => number): R | undefined {
  const weights = rows.map((row: { readonly weight?: number }) => row.weight ?? 1);
  const sum = weights.reduce((a, b) => a + b, 0);
  if (sum === 0) return pickRandom(rows, random);
  let ticket = random() * sum;
  return rows.find((_, i) => (ticket -= weights[i]!) < 0);
}
