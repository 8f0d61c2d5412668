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

/** A 4 x 5 matrix whose offsets count from 0 to 255. */
export function colourFilter(matrix: readonly number[]): Filter {
  const filter = new ColorMatrixFilter();
  const values = matrix.map((value, index) => (index % 5 === 4 ? value / 255 : value));
  filter.matrix = values as unknown as typeof filter.matrix;
  return filter;
}
