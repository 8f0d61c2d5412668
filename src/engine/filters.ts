import { ColorMatrixFilter, type Filter } from 'pixi.js';
import { greyMatrix } from './grey';

let grey: ColorMatrixFilter | null = null;

/** One for all: a filter per node would be compiled and kept per node. */
export function greyFilter(): Filter {
  if (!grey) {
    grey = new ColorMatrixFilter();
    grey.matrix = greyMatrix as ColorMatrixFilter['matrix'];
  }
  return grey;
}
