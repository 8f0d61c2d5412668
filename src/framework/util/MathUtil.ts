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
  /** Money, power and counts in short: 12.3万 from a hundred thousand on; cut, never rounded up. */
  static brief(n: number | bigint, digits = 1, split = false): string {
    const [value, unit] = shorten(Math.abs(Math.floor(longToNumber(n))), digits, 1e5);
    const short = value.split('.')[0]!.length >= 4 ? value.split('.')[0]! : value;
    return split && unit ? `${short}_${unit}` : short + unit;
  }

  /** Keeps the sign. */
  static activityBrief(n: number | bigint, digits = 1): string {
    return shorten(Math.floor(longToNumber(n)), digits, 1e5).join('');
  }

  /** Shortens from ten thousand on. */
  static briefByShop(n: number | bigint, digits = 1): string {
    return shorten(Math.abs(Math.floor(longToNumber(n))), digits, 1e4).join('');
  }

  /** Both ends come half as often as the numbers between them. */
  static randomInt(a: number, b: number): number {
    return Math.round(a + Math.random() * (b - a));
  }

  /** Whole numbers stay; others are rounded, an exact half away from zero. */
  static toFixed(n: number, digits = 0): number {
    if (Number.isInteger(n)) return n;
    return Math.sign(n) * shift(Math.round(shift(Math.abs(n), digits)), -digits);
  }

  /** Whether the text holds a Chinese character. */
  static isChinese(text: string): boolean {
    return /[\u4e00-\u9fa5]/.test(text);
  }
}

/** For narrow places: 12.3万, and from 亿 on all in that. */
export function overLength(n: number, from = 1e5): string {
  if (n < from) return String(Math.floor(n));
  return n > 1e8 ? cut(n / 1e8, 1) + Language.p94 : cut(n / 1e4, 1) + Language.p95;
}

/** The same, shortened from ten thousand on. */
export const overLengthChange = (n: number): string => overLength(n, 1e4);

/** Moves the decimal point. A product would not be exact: 1.005 * 100 is less than 100.5. */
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
