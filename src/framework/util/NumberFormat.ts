import { Language } from '../Language';
import { MathUtil } from './MathUtil';
import { StringUtil } from './StringUtil';

export class NumberFormat {
  /**
   * Replaces all "{0}", "{1}", … in a text by the value with that index. `StringUtil.format` replaces each only once.
   */
  static format(template: string, ...values: readonly unknown[]): string {
    return values.length > 0 ? template.replace(/\{(\d)\}/g, (_, i: string) => String(values[Number(i)])) : template;
  }

  /** Shortens numbers like `StringUtil.brief`, but also rounds those below 10,000: 1.005 becomes "1.01". */
  static brief(n: number, digits = 2): string {
    return n >= 1e4 ? StringUtil.brief(n, digits) : String(MathUtil.toFixed(n, digits));
  }

  /**
   * Formats a number, rounded to `digits` decimals. If `plain` is false, formats a fraction as a percentage: 0.5
   * becomes "50%".
   */
  static toFixedStr(n: number, plain = true, digits = 0): string {
    return plain ? String(MathUtil.toFixed(n, digits)) : `${MathUtil.toFixed(100 * n, digits)}%`;
  }

  /** Formats an integer in Chinese numerals: 17 becomes "十七". */
  static toCnNum(n: number): string {
    const [zero] = Language.NumCN as [string];
    if (n < 100) return smallCnNum(n);
    let text = '';
    for (let group = 0, rest = n, below = 0; rest > 0; group++, rest = Math.floor(rest / 1e4)) {
      const part = rest % 1e4;
      if (below > 0 && below < 1000) text = zero + text;
      if (part > 0) text = groupCnNum(part) + Language.NumCNBigUnit[group]! + text;
      below = part;
    }
    return text;
  }
}

export const numberToChinese = NumberFormat.toCnNum;

/** Formats a fraction as a percentage: 0.5 becomes "50.00%". An integer is already a percentage: 50 becomes "50%". */
export const toPercent = (n: number, digits = 2): string => `${Number.isInteger(n) ? n : (100 * n).toFixed(digits)}%`;

/** Formats numbers below 100. The tens of 10 to 19 have no leading "one": 12 is "十二", not "一十二". */
function smallCnNum(n: number): string {
  const { NumCN, NumCNUnit } = Language;
  if (n < 10) return NumCN[n]!;
  const tens = Math.floor(n / 10);
  return (tens > 1 ? NumCN[tens]! : '') + NumCNUnit[1]! + (n % 10 > 0 ? NumCN[n % 10]! : '');
}

function groupCnNum(n: number): string {
  const { NumCN, NumCNUnit } = Language;
  let text = '';
  let zeroDue = false;
  for (let place = 0, rest = n; rest > 0; place++, rest = Math.floor(rest / 10)) {
    const digit = rest % 10;
    if (digit > 0) {
      text = NumCN[digit]! + NumCNUnit[place]! + text;
      zeroDue = true;
    } else if (zeroDue) {
      text = NumCN[0]! + text;
      zeroDue = false;
    }
  }
  return text;
}
