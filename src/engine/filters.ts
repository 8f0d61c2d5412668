import { ColorMatrixFilter, type Filter } from 'pixi.js';
import { greyMatrix } from './grey';

let grey: ColorMatrixFilter | null = null;

/** Returns the shared grey filter: an instance for each node would cost time and memory. */
export function greyFilter(): Filter {
  if (!grey) {
    grey = new ColorMatrixFilter();
    grey.matrix = greyMatrix as ColorMatrixFilter['matrix'];
  }
  return grey;
}
