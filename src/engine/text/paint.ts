import type { PlacedText, TextLayout } from './layout';
import type { Context } from './measure';

export interface Box {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Some platforms draw letters too high: there the game moves them down by so many points. */
export const textPlace = { lower: 0 };

/** Outlines come first, so that none covers the letter beside it. */
export function paintTexts(context: Context, texts: readonly PlacedText[]): void {
  context.textBaseline = 'alphabetic';
  context.lineJoin = 'round';
  for (const piece of texts) {
    const { stroke, strokeColor } = piece.style;
    if (!(stroke > 0)) continue;
    context.lineWidth = stroke;
    context.strokeStyle = strokeColor;
    eachRun(context, piece, (text, x) => context.strokeText(text, x, piece.y + textPlace.lower));
  }
  for (const piece of texts) {
    const { color, underline, fontSize } = piece.style;
    // A colour that no canvas knows is ignored: then it is black, and not that of the piece before.
    context.fillStyle = '#000000';
    context.fillStyle = color;
    eachRun(context, piece, (text, x) => context.fillText(text, x, piece.y + textPlace.lower));
    if (underline)
      context.fillRect(piece.x, piece.y + textPlace.lower + fontSize * 0.14, piece.width, Math.max(1, fontSize / 16));
  }
}

/** Letters with their own spacing are drawn one by one: not every canvas knows it. */
function eachRun(
  context: Context,
  { text, letters, style, x }: PlacedText,
  draw: (text: string, x: number) => void,
): void {
  context.font = letters.font;
  if (!style.letterSpacing) {
    draw(text, x);
    return;
  }
  for (const letter of text) {
    draw(letter, x);
    x += context.measureText(letter).width + style.letterSpacing;
  }
}

/** What the letters cover, with their outlines and all that reaches out of the lines. */
export function inkOf({ texts, height }: TextLayout): Box {
  let left = 0;
  let right = 0;
  let margin = 0;
  for (const { x, width, style } of texts) {
    left = Math.min(left, x);
    right = Math.max(right, x + width);
    margin = Math.max(margin, style.stroke / 2 + style.fontSize * 0.15);
  }
  return {
    x: left - margin,
    y: -margin,
    width: right - left + 2 * margin,
    height: height + 2 * margin + textPlace.lower,
  };
}
