import { Color, ColorMatrixFilter } from 'pixi.js';

/** Brightens a node with a colour. */
export class FlashFilter extends ColorMatrixFilter {
  /** Adds the colour to each pixel of the node. `share` is the strength from 0 to 1. */
  light(colour: string, share: number): void {
    const [red = 0, green = 0, blue = 0] = new Color(colour).toArray().map((part) => part * share);
    this.matrix = [1, 0, 0, 0, red, 0, 1, 0, 0, green, 0, 0, 1, 0, blue, 0, 0, 0, 1, 0];
  }
}
