import { hooks } from '../hooks';
import type { TextStyle } from './TextStyle';

/** Full-width characters, such as Chinese and emoji, as ranges for regular expressions. Text can wrap at each. */
export const WIDE_CHARACTERS =
  '\\u2e80-\\u9fff\\uac00-\\ud7af\\uf900-\\ufaff\\ufe30-\\uffef\\u{1f000}-\\u{1faff}\\u{20000}-\\u{3ffff}';
const UNITS = new RegExp(`[${WIDE_CHARACTERS}]|[^${WIDE_CHARACTERS}]+`, 'gu');
/**
 * Matches Chinese characters. Their width equals the font size in every font, so they needn't be measured. Excludes
 * punctuation, which can be narrower.
 */
const SQUARE = /^[\u3400-\u9fff]/;
/** Maximum number of cached widths for each font. */
const MAX_CACHED_WIDTHS = 4000;

/** Drawing context of a canvas, used to measure and paint text. */
export type CanvasContext = CanvasRenderingContext2D;

let context: CanvasContext | null = null;
const widths = new Map<string, Map<string, number>>();
let arrivals = 0;

export function createCanvasContext(): CanvasContext {
  const made = document.createElement('canvas').getContext('2d');
  if (!made) throw new Error('the browser could not create a 2D canvas for texts');
  return made;
}

/** Formats the font of a style for CSS: "bold 28px hky". */
export function cssFont({ font, fontSize, bold, italic }: TextStyle): string {
  return `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${fontSize}px ${hooks.fontFamily(font)}`;
}

/** Returns the width of a text in pixels. Caches the widths of words, which repeat more often than whole texts. */
export function textWidth(font: string, text: string): number {
  let known = widths.get(font);
  if (!known || known.size >= MAX_CACHED_WIDTHS) {
    known = new Map();
    widths.set(font, known);
  }
  let sum = 0;
  for (const [unit] of text.matchAll(UNITS)) {
    if (SQUARE.test(unit)) {
      sum += sizeOf(font);
      continue;
    }
    let width = known.get(unit);
    if (width === undefined) {
      context ??= createCanvasContext();
      context.font = font;
      width = context.measureText(unit).width;
      known.set(unit, width);
    }
    sum += width;
  }
  return sum;
}

const sizeOf = (font: string): number => Number(/([\d.]+)px/.exec(font)?.[1]);

/** Clears the cached text widths. Call this when a font has loaded: until then, a substitute font was measured. */
export function clearTextWidths(): void {
  widths.clear();
  arrivals++;
}

/** Number that increases each time a font has loaded, so that cached texts are painted again in the new font. */
export const fontVersion = (): number => arrivals;
