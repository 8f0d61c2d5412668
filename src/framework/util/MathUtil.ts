import { Language } from '../Language';
import { longToNumber } from './longToNumber';

type Unit = readonly [size: number, text: () => string];

const UNITS: readonly Unit[] = [
  [1e16, () => Language.p900],
  [1e12, () => Language.p901],
  [1e8, () => Language.p902],
  [1e4, () => Language.p903],
];

export class MathUtil {
  /**
   * Shortens numbers from 100,000 on: 123456 becomes "12.3万", or "12.3_万" with `split`. Never rounds up, and drops a
   * minus sign. Shows no decimals if there are four digits before the unit: 99999999 becomes "9999万".
   */
  static brief(n: number | bigint, digits = 1, split = false): string {
    const [value, unit] = shorten(Math.abs(Math.floor(longToNumber(n))), digits, 1e5);
    const short = value.split('.')[0]!.length >= 4 ? value.split('.')[0]! : value;
    return split && unit ? `${short}_${unit}` : short + unit;
  }

  /** Shortens numbers like `brief`, but keeps a minus sign, and decimals after four digits: "-9999.9万". */
  static activityBrief(n: number | bigint, digits = 1): string {
    return shorten(Math.floor(longToNumber(n)), digits, 1e5).join('');
  }

  /** Shortens prices in shops from 10,000 on: 12345 becomes "1.2万". Never rounds up, and drops a minus sign. */
  static briefByShop(n: number | bigint, digits = 1): string {
    return shorten(Math.abs(Math.floor(longToNumber(n))), digits, 1e4).join('');
  }

  /**
   * Random integer from `a` to `b`, both included. `a` and `b` themselves are only half as likely as each number
   * between them.
   */
  static randomInt(a: number, b: number): number {
    return Math.round(a + Math.random() * (b - a));
  }

  /** Rounds to a number of decimals. Returns a number, not a text. Exact halves are rounded away from zero. */
  static toFixed(n: number, digits = 0): number {
    if (Number.isInteger(n)) return n;
    return Math.sign(n) * shift(Math.round(shift(Math.abs(n), digits)), -digits);
  }

  /** Whether the text contains a Chinese character. */
  static isChinese(text: string): boolean {
    return /[\u4e00-\u9fa5]/.test(text);
  }
}

/** Shortens numbers for narrow labels: 123456 becomes "12.3万". The largest unit is 亿. */
export function overLength(n: number, from = 1e5): string {
  if (n < from) return String(Math.floor(n));
  return n > 1e8 ? cut(n / 1e8, 1) + Language.p94 : cut(n / 1e4, 1) + Language.p95;
}

/** Shortens numbers for narrow labels, like `overLength`, but from 10,000 on: 12345 becomes "1.2万". */
export const overLengthChange = (n: number): string => overLength(n, 1e4);

/**
 * Moves the decimal point by `places` digits. Changes the number's text instead of multiplying, because products aren't
 * exact: 1.005 * 100 is less than 100.5.
 */
function shift(n: number, places: number): number {
  const [digits, exponent = 0] = String(n).split('e');
  return Number(`${digits}e${Number(exponent) + places}`);
}

function shorten(n: number, digits: number, from: number): [value: string, unit: string] {
  const size = Math.abs(n);
  const unit = size < from ? undefined : UNITS.find(([least]) => size >= least);
  return unit ? [cut(n / unit[0], digits), unit[1]()] : [String(n), ''];
}

function cut(value: number, digits: number): string {
  const [whole, fraction = ''] = String(value).split('.');
  const kept = fraction.slice(0, digits);
  return /[1-9]/.test(kept) ? `${whole}.${kept}` : whole!;
}
