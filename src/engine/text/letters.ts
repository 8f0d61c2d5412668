import type { BitmapFont } from '../load/BitmapFont';
import { bitmapFonts } from '../load/BitmapFont';
import { fontOf, widthOf } from './measure';
import { type TextStyle, textDefaults } from './TextStyle';

// Shares of the font size. Latin capitals and Chinese characters both have their middle this far above the baseline,
// in every font; taking it from the font would move a text when its font arrives.
const MIDDLE = 0.36;
const HALF_LINE = 0.7;

/** What the layout has to know of the letters of one look. */
export interface Letters {
  /** As in CSS. */
  readonly font: string;
  /** Set when letters are pictures. */
  readonly bitmap: BitmapFont | undefined;
  /** Of a line, from the baseline. */
  readonly above: number;
  readonly below: number;
  /** Of the middle of a line, from the baseline up. */
  readonly middle: number;
  /** What stands between two letters, and also after the last one. */
  readonly spacing: number;
  widthOf(text: string): number;
}

/** Pictures of none of a text's letters would leave nothing of it: another font steps in. */
export function lettersOf(style: TextStyle, text = ''): Letters {
  const bitmap = bitmapFonts.get(style.font);
  const isLost = bitmap && text.trim() !== '' && ![...text].some((letter) => bitmap.glyphs.has(letter));
  if (isLost) return drawn({ ...style, font: textDefaults.font });
  return bitmap ? pictures(style, bitmap) : drawn(style);
}

function drawn(style: TextStyle): Letters {
  const { fontSize, letterSpacing } = style;
  const font = fontOf(style);
  return {
    font,
    bitmap: undefined,
    above: (HALF_LINE + MIDDLE) * fontSize,
    below: (HALF_LINE - MIDDLE) * fontSize,
    middle: MIDDLE * fontSize,
    spacing: letterSpacing,
    widthOf: letterSpacing
      ? (text) => [...text].reduce((width, letter) => width + widthOf(font, letter) + letterSpacing, 0)
      : (text) => widthOf(font, text),
  };
}

function pictures(style: TextStyle, bitmap: BitmapFont): Letters {
  const height = bitmap.lineHeight * bitmap.scale;
  return {
    font: style.font,
    bitmap,
    above: height,
    below: 0,
    middle: height / 2,
    spacing: bitmap.letterSpacing * bitmap.scale,
    widthOf: (text) => [...text].reduce((width, letter) => width + glyphAdvance(bitmap, letter), 0) * bitmap.scale,
  };
}

/** What a font lacks takes no room. */
export function glyphAdvance(bitmap: BitmapFont, letter: string): number {
  if (letter === ' ') return bitmap.spaceWidth;
  const glyph = bitmap.glyphs.get(letter);
  return glyph ? glyph.advance + bitmap.letterSpacing : 0;
}
