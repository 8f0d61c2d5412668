import { Language } from '../Language';
import { MathUtil } from './MathUtil';
import { weightOf } from './textLength';

const SPECIAL = /[!-/:-@[-`{-~·！￥…（）—《》？：“”【】、；‘，。]/;

export class StringUtil {
  /** Fills the first "{0}", "{1}" ... A value that is missing leaves its place as it is. */
  static format(template: string, ...values: readonly unknown[]): string {
    return values.reduce<string>(
      (text, value, i) => (value === null || value === undefined ? text : text.replace(`{${i}}`, () => String(value))),
      template,
    );
  }

  /** The length that limits are given in. */
  static getUtf8len = weightOf;

  static isNullOrEmpty(value: unknown): boolean {
    return value === null || value === undefined || String(value).trim() === '';
  }

  /** Holds a punctuation mark or symbol. */
  static isSpecialChar(text: string): boolean {
    return SPECIAL.test(text);
  }

  /** Removes every blank, the inner ones too. */
  static trim(text: string): string {
    return text?.replaceAll(' ', '');
  }

  /** With Chinese units from ten thousand on; rounded. */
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
