const DIGITS = '零一二三四五六七八九';
const UNITS = ['', '十', '百'];

/** 105 is 一百零五; up to 999. */
export function numberToChinese(value: number): string {
  const digits = [...String(value)].map(Number);
  const text = digits
    .map((digit, i) => DIGITS[digit]! + (digit > 0 ? UNITS[digits.length - 1 - i] : ''))
    .join('')
    .replace(/零+/g, '零');
  return value === 0 ? text : text.replace(/零$/, '').replace(/^一十/, '十');
}
