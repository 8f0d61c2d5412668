import { svgText } from './lettering';
import { type Art, art, darker, drawEach, group, lighter, stroke, verticalGradient } from './svg';

/** Style of a bitmap font, and the letters that it contains. */
export interface BitmapFontStyle {
  readonly size: number;
  readonly tint: string;
  /**
   * Pixels added to the width of each letter. They balance the negative letter spacing that `FontConfig` sets for the
   * font.
   */
  readonly gap: number;
  readonly letters: string;
}

const NUMBERS = '0123456789+-×x*/%:.,()~<>KMB万亿';
const POWER = `${NUMBERS}总战斗力评分：经营赚速级`;
const COUNTS = `${NUMBERS}第名次个元折倍天抽剩余必得再`;
const WISHES = `${COUNTS}恭贺新春喜迎福禄寿财运到吉祥如意大利平安团圆满心想事成万年有余红包发来花开五谷丰家灯`;

const style = (tint: string, size = 36, letters = POWER, gap = 0): BitmapFontStyle => ({ size, tint, gap, letters });

/** Styles of the bitmap fonts, by font name. */
export const bitmapFontStyles: Readonly<Record<string, BitmapFontStyle>> = {
  huobanzi: style('#fbab3c', 36, POWER, 10),
  pingfenshuzi: style('#fbab3c', 40),
  zi_fwq_01: style('#62b2e2', 34, COUNTS),
  zi_fwq_02: style('#fbab3c', 34, COUNTS),
  yueka: style('#f47a78', 44, COUNTS),
  zhanli: style('#fbab3c', 40),
  jingyingzhi: style('#5cbf8a', 36),
  zmsl: style('#fbab3c', 32),
  zmcs: style('#f47a78', 44, COUNTS, 14),
  chemahangzi: style('#62b2e2', 36, COUNTS),
  zaoxinglouzi: style('#a58ae0', 36, COUNTS, 10),
  huobanzi_1_1: style('#5cbf8a', 30),
  huobanzi_2_0: style('#fbab3c', 30),
  fuhualingchongzi: style('#5cbf8a', 36, COUNTS, 10),
  chunjiehuodongzi_0: style('#b9a79c', 44, WISHES),
  chunjiehuodongzi_1: style('#f0605c', 44, WISHES),
  qianghongbaozi: style('#fbab3c', 52, COUNTS, 20),
  caishenzhigouzi: style('#fbab3c', 48, COUNTS, 20),
  paihangbangzi: style('#f47a78', 44, COUNTS, 20),
};

export interface PlacedLetter {
  readonly letter: string;
  /** Horizontal middle of the letter. `y` is the letter's baseline. */
  readonly x: number;
  readonly y: number;
}

/** Draws all letters of a font on one sheet, with a light outline. */
export function bitmapFontSheet({ size, tint }: BitmapFontStyle, placed: readonly PlacedLetter[], sheet: Art): Art {
  const layer = (paint: string): string => drawEach(placed, ({ letter, x, y }) => svgText(letter, size, x, y, paint));
  const body =
    layer(`fill="none" ${stroke(darker(tint, 0.45), size * 0.22)}`) +
    layer(`fill="none" ${stroke('#fffaee', size * 0.1)}`) +
    layer(`fill="${verticalGradient(lighter(tint, 0.45), tint)}"`);
  return art(sheet.width, sheet.height, group(body));
}
