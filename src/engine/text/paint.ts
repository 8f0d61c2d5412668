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
    // Reset to black first: a canvas ignores invalid colours and would keep the colour of the previous text.
    context.fillStyle = '#000000';
    context.fillStyle = color;
    eachRun(context, piece, (text, x) => context.fillText(text, x, piece.y + textOffset.lower));
    if (underline)
      context.fillRect(piece.x, piece.y + textOffset.lower + fontSize * 0.14, piece.width, Math.max(1, fontSize / 16));
  }
}

/**
 * Calls `draw` once for the whole text, or for each letter if the text has letter spacing, which not every canvas
 * supports.
 */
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

/** Returns the area that a painted text covers, including outlines and parts of letters outside the layout. */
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
