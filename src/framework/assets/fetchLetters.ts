import { fonts } from '#engine/load/fonts';

const FONTS = ['fz', 'hky', 'bold hky'];

/** Preloads the part of each font that contains the character `any`. Each early screen has one such part. */
export function fetchLetters(any: string): void {
  for (const font of FONTS) fonts.stateOf(font, any);
}
