import { ExtensionType, extensions } from 'pixi.js';
import { stage } from '../Stage';
import { uploadTextPages } from './TextPage';

export interface Redrawable {
  redraw(): void;
}

const stageTexts = new Set<Redrawable>();
const outdatedTexts = new Set<Redrawable>();
let resolution = 0;

/** Schedules a text to be redrawn once before the next frame. Ignores texts that aren't on the stage. */
export function redrawSoon(text: Redrawable): void {
  if (stageTexts.has(text)) outdatedTexts.add(text);
}

/** Registers a text that was added to the stage, and schedules its first redraw. */
export function registerStageText(text: Redrawable): void {
  stageTexts.add(text);
  outdatedTexts.add(text);
}

/** Stops redrawing a text that was removed from the stage. */
export function unregisterStageText(text: Redrawable): void {
  stageTexts.delete(text);
  outdatedTexts.delete(text);
}

/** Redraws all changed texts now, or every text on the stage if the resolution has changed. */
export function redrawTexts(): void {
  if (resolution !== stage.resolution) {
    resolution = stage.resolution;
    for (const text of stageTexts) outdatedTexts.add(text);
  }
  for (const text of outdatedTexts) {
    outdatedTexts.delete(text);
    text.redraw();
  }
  uploadTextPages();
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
