import { Language } from '../Language';
import { longToNumber } from './longToNumber';

export interface Point {
  x: number;
  y: number;
}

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

  static clamp(value: number, min: number, max: number): number {
    return Math.max(min, Math.min(max, value));
  }

  /** Whole numbers stay; others are rounded, an exact half away from zero. */
  static toFixed(n: number, digits = 0): number {
    if (Number.isInteger(n)) return n;
    return Math.sign(n) * shift(Math.round(shift(Math.abs(n), digits)), -digits);
  }

  static distance(x1: number, y1: number, x2: number, y2: number): number {
    return Math.hypot(x2 - x1, y2 - y1);
  }

  static distanceSquare(x1: number, y1: number, x2: number, y2: number): number {
    return (x2 - x1) ** 2 + (y2 - y1) ** 2;
  }

  static pDistance(a: Point, b: Point): number {
    return MathUtil.distance(a.x, a.y, b.x, b.y);
  }

  static pDot(a: Point, b: Point): number {
    return a.x * b.x + a.y * b.y;
  }

  static pNormalize(p: Point): Point {
    const length = Math.hypot(p.x, p.y) || 1;
    return { x: p.x / length, y: p.y / length };
  }

  /** Degrees from -180 to 180; 0 points to the right. */
  static getAngle3(from: Point, to: Point, half = 180): number {
    return (Math.atan2(to.y - from.y, to.x - from.x) * half) / Math.PI;
  }

  /** Whether the text holds a Chinese character. */
  static isChinese(text: string): boolean {
    return /[\u4e00-\u9fa5]/.test(text);
  }
}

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
