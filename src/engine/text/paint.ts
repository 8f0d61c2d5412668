import type { PlacedText, TextLayout } from './layout';
import type { CanvasContext } from './measure';

export interface TextBounds {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Moves all text down by `lower` pixels, for platforms that draw letters too high. */
export const textOffset = { lower: 0 };

/** Draws all outlines before the letters, so that no outline covers the letter next to it. */
export function paintTexts(context: CanvasContext, texts: readonly PlacedText[]): void {
  context.textBaseline = 'alphabetic';
  context.lineJoin = 'round';
  for (const piece of texts) {
    const { stroke, strokeColor } = piece.style;
    if (!(stroke > 0)) continue;
    context.lineWidth = stroke;
    context.strokeStyle = strokeColor;
    eachRun(context, piece, (text, x) => context.strokeText(text, x, piece.y + textOffset.lower));
  }
  for (const piece of texts) {
    const { color, underline, fontSize } = piece.style;
    // Canvases ignore colours that they can't parse: reset to black, or the previous text's colour would remain.
    context.fillStyle = '#000000';
    context.fillStyle = color;
    eachRun(context, piece, (text, x) => context.fillText(text, x, piece.y + textOffset.lower));
    if (underline)
      context.fillRect(piece.x, piece.y + textOffset.lower + fontSize * 0.14, piece.width, Math.max(1, fontSize / 16));
  }
}

/** Draws text with letter spacing letter by letter, because not every canvas supports letter spacing. */
function eachRun(
  context: CanvasContext,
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

/** Area that the painted text covers, including outlines and letters that reach beyond their line. */
export function inkBounds({ texts, height }: TextLayout): TextBounds {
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
    height: height + 2 * margin + textOffset.lower,
  };
}
