import { Texture } from 'pixi.js';
import { describe, expect, it } from 'vitest';
import { BitmapFont, bitmapFonts } from '../load/BitmapFont';
import { type FlowItem, layOutText, type TextLayout, type TextLayoutOptions } from './layout';
import { cssFont, textWidth } from './measure';
import { type TextStyle, textDefaults } from './TextStyle';

const style: TextStyle = { ...textDefaults, fontSize: 20 };
const area: TextLayoutOptions = { width: Number.NaN, wordWrap: true, align: 'left', leading: 0, lineHeight: 0 };
const han = textWidth(cssFont(style), '花');

const text = (value: string, more: Partial<FlowItem> = {}): FlowItem => ({ text: value, style, ...more }) as FlowItem;

function lines({ texts }: TextLayout): string[] {
  const byLine = new Map<number, string>();
  for (const piece of texts) byLine.set(piece.y, (byLine.get(piece.y) ?? '') + piece.text);
  return [...byLine.values()];
}

describe('line breaking', () => {
  const cases: [string, string, number, string[]][] = [
    ['between Chinese characters', '梅街生意兴隆', 4, ['梅街生意', '兴隆']],
    ['never before closing punctuation', '梅街生意，兴隆', 4, ['梅街生', '意，兴隆']],
    ['never after opening punctuation', '梅街生《意》隆', 4, ['梅街生', '《意》隆']],
    ['between words and drops the space', 'apples and pears', 5, ['apples and', 'pears']],
    ['inside a word that is longer than a line', 'wwwwwwwwwwww', 4, ['wwwww', 'wwwww', 'ww']],
    ['at newline characters', '花\n\n街', 9, ['花', '街']],
  ];
  it.each(cases)('breaks lines of text %s', (_, value, characters, expected) => {
    expect(lines(layOutText([text(value)], { ...area, width: han * characters + 1 }))).toEqual(expected);
  });

  it('avoids a very short last line in centred text', () => {
    const centred = (value: string) =>
      lines(layOutText([text(value)], { ...area, align: 'center', width: han * 9 + 1 }));
    expect(centred('梅街生意兴隆，开张大吉')).toEqual(['梅街生意兴隆，', '开张大吉']);
    expect(centred('梅街生意兴隆，开\n张')).toEqual(['梅街生意兴隆，开', '张']);
  });

  it('includes empty lines in the height', () => {
    const height = (value: string): number => layOutText([text(value)], area).height;
    expect(height('花\n\n街')).toBeCloseTo(3 * height('花'));
  });

  it('continues the line when the style changes', () => {
    const red = { ...style, color: '#ff0000' };
    const layout = layOutText([text('梅街'), { text: '生意', style: red }], { ...area, width: han * 3 + 1 });
    expect(layout.texts.map(({ text: t, x }) => [t, Math.round(x / han)])).toEqual([
      ['梅街', 0],
      ['生', 2],
      ['意', 0],
    ]);
    expect(lines(layOutText([text('梅街生'), { text: '，意', style: red }], { ...area, width: han * 3 + 1 }))).toEqual([
      '梅街生，',
      '意',
    ]);
  });
});

it('aligns each paragraph within the given width', () => {
  const items: FlowItem[] = [
    text('花', { align: 'right' }),
    { paragraph: true, style },
    text('街', { align: 'center' }),
    { paragraph: true, style },
    text('市'),
  ];
  const layout = layOutText(items, { ...area, width: 100 + han });
  expect(layout.texts.map((piece) => Math.round(piece.x))).toEqual([100, 50, 0]);
  expect(layout.width).toBeCloseTo(han);
});

it('centres inline pictures vertically and makes their line high enough', () => {
  const layout = layOutText([text('花'), { inline: { width: 30, height: 60 }, style }, text('街')], area);
  expect(layout.height).toBe(60);
  expect(layout.inlines[0]).toMatchObject({ x: han, y: 0 });
  expect(layout.texts[1]!.x).toBeCloseTo(han + 30);
  // The baseline is 0.36 of the font size below the middle of the line.
  expect(layout.texts[0]!.y).toBeCloseTo(30 + 7.2);
});

it('measures texts with letter spacing, leading and minimum line height', () => {
  const wide = layOutText([{ text: '梅街', style: { ...style, letterSpacing: 5 } }], area);
  expect(wide.width).toBeCloseTo(2 * han + 5);
  expect(layOutText([text('花\n街')], { ...area, leading: 8 }).height).toBe(28 + 8 + 28);
  expect(layOutText([text('花\n街')], { ...area, lineHeight: 40 }).height).toBe(80);
});

it('measures text in a bitmap font, with spaces and missing characters', () => {
  const glyph = { texture: Texture.EMPTY, x: 0, y: 0, advance: 30 };
  const font = new BitmapFont(40, 50, new Map([...'0123456789'].map((digit) => [digit, glyph])));
  font.letterSpacing = -10;
  bitmapFonts.set('huobanzi', font);
  const layout = layOutText([text('1 28x', { style: { ...style, font: 'huobanzi' } })], {
    ...area,
    width: 100,
    align: 'right',
  });
  // Widths: 20 for "1", 10 for the space, 20 for "2", 30 for "8" without letter spacing, 0 for the missing "x".
  expect([layout.width, layout.height, layout.texts[0]!.x]).toEqual([80, 50, 20]);
  // If the bitmap font has none of the characters, the default font is used.
  expect(layOutText([text('梅街', { style: { ...style, font: 'huobanzi' } })], area).width).toBeCloseTo(2 * han);
  bitmapFonts.delete('huobanzi');
});
