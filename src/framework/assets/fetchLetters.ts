import { fonts } from '#engine/load/fonts';

const FONTS = ['fz', 'hky', 'bold hky'];

/** Preloads, for each font, the file that contains the character `any`. Each font is split into several files. */
export function fetchLetters(any: string): void {
  for (const font of FONTS) fonts.stateOf(font, any);
}
