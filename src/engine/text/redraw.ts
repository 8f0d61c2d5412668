import { ExtensionType, extensions } from 'pixi.js';
import { stage } from '../Stage';
import { sendPages } from './TextPage';

export interface Redrawable {
  redraw(): void;
}

const shown = new Set<Redrawable>();
const waiting = new Set<Redrawable>();
let resolution = 0;

/**
 * Redraws a text before the next frame, only once for any number of changes. Ignores texts that aren't on the stage.
 */
export function redrawSoon(text: Redrawable): void {
  if (shown.has(text)) waiting.add(text);
}

export function startDrawing(text: Redrawable): void {
  shown.add(text);
  waiting.add(text);
}

export function stopDrawing(text: Redrawable): void {
  shown.delete(text);
  waiting.delete(text);
}

/** Redraws all changed texts now, or every text on the stage if the resolution has changed. */
export function redrawTexts(): void {
  if (resolution !== stage.resolution) {
    resolution = stage.resolution;
    for (const text of shown) waiting.add(text);
  }
  for (const text of waiting) {
    waiting.delete(text);
    text.redraw();
  }
  sendPages();
}

extensions.add(
  class TextSystem {
    static readonly extension = { type: [ExtensionType.WebGLSystem], name: 'texts' } as const;

    prerender(): void {
      redrawTexts();
    }

    destroy(): void {}
  },
);
