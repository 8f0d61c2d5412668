import { ColorMatrixFilter, type Filter } from 'pixi.js';

let grey: ColorMatrixFilter | null = null;

/** One for all: a filter per node would be compiled and kept per node. */
export function greyFilter(): Filter {
  if (!grey) {
    grey = new ColorMatrixFilter();
    grey.desaturate();
    grey.brightness(0.92, true);
  }
  return grey;
}
