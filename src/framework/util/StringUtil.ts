import { Language } from '../Language';
import { MathUtil } from './MathUtil';
import { weightedLength } from './textLength';

const SPECIAL = /[!-/:-@[-`{-~·！￥…（）—《》？：“”【】、；‘，。]/;

export class StringUtil {
  /**
   * Replaces the first "{0}", the first "{1}" and so on by the value with that index. If a value is null or undefined,
   * its placeholder stays in the text.
   */
  static format(template: string, ...values: readonly unknown[]): string {
    return values.reduce<string>(
      (text, value, i) => (value === null || value === undefined ? text : text.replace(`{${i}}`, () => String(value))),
      template,
    );
  }

  /** Length of a text for comparison with length limits: a Latin letter counts as 1, a Chinese character as 2. */
  static getUtf8len = weightedLength;

  static isNullOrEmpty(value: unknown): boolean {
    return value === null || value === undefined || String(value).trim() === '';
  }

  /** Whether the text contains a punctuation mark or symbol. */
  static isSpecialChar(text: string): boolean {
    return SPECIAL.test(text);
  }

  /** Removes all spaces, even between words. Unlike the built-in `trim`, keeps tabs and line breaks. */
  static trim(text: string): string {
    return text?.replaceAll(' ', '');
  }

  /** Shortens numbers from 10,000 on: 12345 becomes "1.23万". Rounds the decimals, unlike `MathUtil.brief`. */
  static brief(n: number, digits = 2): string {
    const [, ten4, ten8, ten12] = Language.NumCNBigUnit;
    const [, , hundred, thousand] = Language.NumCNUnit;
    const units: readonly [number, string][] = [
      [1e12, `${ten12}`],
      [1e10, `${hundred}${ten8}`],
      [1e8, `${ten8}`],
      [1e7, `${thousand}${ten4}`],
      [1e4, `${ten4}`],
    ];
    const unit = units.find(([size]) => n >= size);
    return unit ? MathUtil.toFixed(n / unit[0], digits) + unit[1] : String(n);
  }

  static toFixed(n: number, digits = 0): number {
    return MathUtil.toFixed(n, digits);
  }
}
