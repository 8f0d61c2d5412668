import { Day, Hour, Minute, Second } from '../constants';

/**
 * Replaces the letters of a pattern by values: for 5 hours, "h" becomes "5", and "hh" becomes "05". Only the first
 * occurrence of each letter is replaced.
 */
function fill(pattern: string, values: Readonly<Record<string, number>>): string {
  let text = pattern;
  for (const [letter, value] of Object.entries(values)) {
    text = text.replace(new RegExp(`${letter}+`), (run) => String(value).padStart(Math.min(run.length, 2), '0'));
  }
  return text;
}

/** Formats a date in UTC. Letters in the pattern: y, M, d, h, m, s, S (milliseconds) and q (quarter). */
export function formatUtcDate(pattern: string, date: Date): string {
  const text = pattern
    .replace(/y+/i, (run) => String(date.getUTCFullYear()).slice(-run.length))
    .replace(/S+/, () => String(date.getUTCMilliseconds()).padStart(3, '0'));
  return fill(text, {
    M: date.getUTCMonth() + 1,
    d: date.getUTCDate(),
    h: date.getUTCHours(),
    m: date.getUTCMinutes(),
    s: date.getUTCSeconds(),
    q: Math.floor(date.getUTCMonth() / 3) + 1,
  });
}

const UNITS: readonly [letter: string, size: number][] = [
  ['d', Day],
  ['h', Hour],
  ['m', Minute],
  ['s', Second],
];

/** Formats a duration in milliseconds. Letters in the pattern: d, h, m and s. Without d, 2 days become 48 hours. */
export function formatDuration(pattern: string, span: number): string {
  const values: Record<string, number> = {};
  let rest = Math.max(0, span);
  for (const [letter, size] of UNITS) {
    if (!pattern.includes(letter)) continue;
    values[letter] = Math.floor(rest / size);
    rest %= size;
  }
  return fill(pattern, values);
}
