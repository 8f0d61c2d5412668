import { hooks } from '../hooks';
import type { TextStyle } from './TextStyle';

/** Characters as wide as high, which stand alone: Chinese ones, their marks, and small pictures. */
export const WIDE =
  '\\u2e80-\\u9fff\\uac00-\\ud7af\\uf900-\\ufaff\\ufe30-\\uffef\\u{1f000}-\\u{1faff}\\u{20000}-\\u{3ffff}';
const UNITS = new RegExp(`[${WIDE}]|[^${WIDE}]+`, 'gu');
/** Chinese characters are squares in every font. Their marks are not. */
const SQUARE = /^[\u3400-\u9fff]/;
/** So many widths are remembered for each font. */
const REMEMBERED = 4000;

export type Context = CanvasRenderingContext2D;

let context: Context | null = null;
const widths = new Map<string, Map<string, number>>();
let arrivals = 0;

export function makeContext(): Context {
  const made = document.createElement('canvas').getContext('2d');
  if (!made) throw new Error('no canvas to draw texts on');
  return made;
}

/** As in CSS: "bold 28px hky". */
export function fontOf({ font, fontSize, bold, italic }: TextStyle): string {
  return `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}${fontSize}px ${hooks.fontFamily(font)}`;
}

/** Wide characters are measured one by one: there are few of them, and countless texts. */
export function widthOf(font: string, text: string): number {
  let known = widths.get(font);
  if (!known || known.size >= REMEMBERED) {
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
      context ??= makeContext();
      context.font = font;
      width = context.measureText(unit).width;
      known.set(unit, width);
    }
    sum += width;
  }
  return sum;
}

const sizeOf = (font: string): number => Number(/([\d.]+)px/.exec(font)?.[1]);

/** A font arrived: what was measured with its substitute no longer holds. */
export function forgetWidths(): void {
  widths.clear();
  arrivals++;
}

/** Grows with each font that arrives, after which the same text may look different. */
export const fontState = (): number => arrivals;
