import type { BitmapFont } from '../load/BitmapFont';
import { bitmapFonts } from '../load/BitmapFont';
import { cssFont, textWidth } from './measure';
import { type TextStyle, textDefaults } from './TextStyle';

// Relative to the font size: height of a line's middle above the baseline, and half the height of a line. These values
// suit the letters of all fonts. Values from the font itself would move texts when their font has loaded.
const MIDDLE = 0.36;
const HALF_LINE = 0.7;

/** Dimensions of the letters in one text style, in pixels. */
export interface FontMetrics {
  /** CSS font, such as "bold 28px hky", or the name of a bitmap font. */
  readonly font: string;
  /** Bitmap font of the style. Undefined if the style uses a normal font. */
  readonly bitmap: BitmapFont | undefined;
  /** Height of a line above and below the baseline. */
  readonly above: number;
  readonly below: number;
  /** Distance from the baseline up to the middle of the line. */
  readonly middle: number;
  /** Letter spacing. `widthOf` adds it after each letter, including the last. */
  readonly spacing: number;
  widthOf(text: string): number;
}

/** Returns the dimensions of a text style. Uses the default font if the bitmap font has none of the characters. */
export function fontMetricsOf(style: TextStyle, text = ''): FontMetrics {
  const bitmap = bitmapFonts.get(style.font);
  const isLost = bitmap && text.trim() !== '' && ![...text].some((letter) => bitmap.glyphs.has(letter));
  if (isLost) return canvasMetrics({ ...style, font: textDefaults.font });
  return bitmap ? bitmapMetrics(style, bitmap) : canvasMetrics(style);
}

function canvasMetrics(style: TextStyle): FontMetrics {
  const { fontSize, letterSpacing } = style;
  const font = cssFont(style);
  return {
    font,
    bitmap: undefined,
    above: (HALF_LINE + MIDDLE) * fontSize,
    below: (HALF_LINE - MIDDLE) * fontSize,
    middle: MIDDLE * fontSize,
    spacing: letterSpacing,
    widthOf: letterSpacing
      ? (text) => [...text].reduce((width, letter) => width + textWidth(font, letter) + letterSpacing, 0)
      : (text) => textWidth(font, text),
  };
}

function bitmapMetrics(style: TextStyle, bitmap: BitmapFont): FontMetrics {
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

/** Distance from the start of a character to the next one, before scaling. 0 if the bitmap font lacks the character. */
export function glyphAdvance(bitmap: BitmapFont, letter: string): number {
  if (letter === ' ') return bitmap.spaceWidth;
  const glyph = bitmap.glyphs.get(letter);
  return glyph ? glyph.advance + bitmap.letterSpacing : 0;
}
