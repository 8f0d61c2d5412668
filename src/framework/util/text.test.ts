import { describe, expect, it } from 'vitest';
import { MathUtil } from './MathUtil';
import { NumberFormat } from './NumberFormat';
import { StringUtil } from './StringUtil';

describe('shortened numbers', () => {
  it.each([
    [99_999, '99999'],
    [-123_456, '12.3万'],
    [99_999_999, '9999万'],
    [123_456_789, '1.2亿'],
    [1_050_000_000, '10.5亿'],
    [3_000_000_000n, '30亿'],
    [10_000_000_000_000, '10万亿'],
  ])('shortens the number %s to %s without rounding', (n, text) => {
    expect(MathUtil.brief(n)).toBe(text);
  });

  it('keeps the minus sign for activities, and shortens prices from 10,000 on', () => {
    expect(MathUtil.brief(123_456, 1, true)).toBe('12.3_万');
    expect(MathUtil.activityBrief(-99_999_999)).toBe('-9999.9万');
    expect(MathUtil.briefByShop(10_000)).toBe('1万');
  });

  it.each([
    [5_000, '5000', '5000'],
    [12_345, '1.23万', '1.23万'],
    [12_345_678, '1.23千万', '1.23千万'],
    [123_456_789_012, '12.35百亿', '12.35百亿'],
    [1.005, '1.005', '1.01'],
    [0.00000012, '1.2e-7', '0'],
  ])('rounds %d and adds a Chinese unit from 10,000 on', (n, plain, formatted) => {
    expect([StringUtil.brief(n), NumberFormat.brief(n)]).toEqual([plain, formatted]);
  });
});

it.each([
  [0, '零'],
  [10, '十'],
  [17, '十七'],
  [20, '二十'],
  [100, '一百'],
  [1_010, '一千零一十'],
  [10_050, '一万零五十'],
  [1_010_000, '一百零一万'],
  [100_000_001, '一亿零一'],
])('formats %d in Chinese numerals as %s', (n, text) => {
  expect(NumberFormat.toCnNum(n)).toBe(text);
});

describe('text templates', () => {
  it('StringUtil fills a repeated placeholder only once, NumberFormat every time', () => {
    expect(StringUtil.format('{0}-{0}-{1}', 'a$&', null)).toBe('a$&-{0}-{1}');
    expect(NumberFormat.format('{0}-{0}-{1}', 'a', 2)).toBe('a-a-2');
    expect(NumberFormat.format('{0}')).toBe('{0}');
  });
});

it.each([
  ['ab花', 4, false],
  ['花，店', 6, true],
  ['a b1', 4, false],
  ['a·b', 4, true],
])('checks the length and the punctuation of "%s"', (text, length, special) => {
  expect([StringUtil.getUtf8len(text), StringUtil.isSpecialChar(text)]).toEqual([length, special]);
});
