import { pickRandom } from '#framework/util/pickRandom';
/** Creates a random number generator like `Math.random`. The same seed always gives the same sequence. */
export function createSeededRandom(...seed: (string | number)[]): () => number {
  let state = 0x811c9dc5;
  for (const letter of seed.join(' ')) state = Math.imul(state ^ letter.codePointAt(0)!, 0x01000193);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

interface DrawOptions<R> {
  /**
   * Guarantees that at least one of `within` consecutive draws returns a row for which `is` returns true. `luck.missed`
   * counts the draws since the last such row; the caller must save it between calls.
   */
  readonly sure?: { readonly is: (row: R) => boolean; readonly within: number; readonly luck: { missed: number } };
  /**
   * Whether to exclude a row from the next draw. `won` contains the rows that this call has already drawn, so that a
   * prize can be limited to one win.
   */
  readonly without?: (row: R, won: readonly R[]) => boolean;
  readonly random?: () => number;
}

/**
 * Draws up to `times` random rows, such as lottery prizes. A row with a higher `weight` is more likely. Returns fewer
 * rows if the option `without` excludes all remaining rows.
 */
export function draw<R extends object>(
  pool: readonly R[],
  times: number,
  { sure, without, random = Math.random }: DrawOptions<R> = {},
): R[] {
  const won: R[] = [];
  while (won.length < times) {
    const open = without ? pool.filter((row) => !without(row, won)) : pool;
    const promised = sure && sure.luck.missed + 1 >= sure.within ? open.filter(sure.is) : [];
    const row = drawOne(promised.length > 0 ? promised : open, random);
    if (!row) break;
    if (sure) sure.luck.missed = sure.is(row) ? 0 : sure.luck.missed + 1;
    won.push(row);
  }
  return won;
}

function drawOne<R extends object>(rows: readonly R[], random: () => number): R | undefined {
  const weights = rows.map((row: { readonly weight?: number }) => row.weight ?? 1);
  const sum = weights.reduce((a, b) => a + b, 0);
  if (sum === 0) return pickRandom(rows, random);
  let ticket = random() * sum;
  return rows.find((_, i) => (ticket -= weights[i]!) < 0);
}
