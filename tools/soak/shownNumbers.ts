/**
 * Number as a view shows it. The real number is from `value` to `value + precision`: "1.2万" means 12000 to 13000. The
 * precision of a number without a unit is 0.
 */
export interface ShownNumber {
  readonly value: number;
  readonly precision: number;
}

const UNITS: Readonly<Record<string, number>> = { 万: 1e4, 亿: 1e8, 万亿: 1e12 };

/** Reads the numbers in a text, such as those of "1.2万-3万". */
export const parseNumbers = (text: string): ShownNumber[] =>
  [...text.matchAll(/(\d+)(?:\.(\d+))?(万亿|万|亿)?/g)].map(([, whole, decimals = '', unit = '']) => {
    const size = UNITS[unit] ?? 1;
    return { value: Number(`${whole}.${decimals}`) * size, precision: unit ? size / (whole!.length < 4 ? 10 : 1) : 0 };
  });
