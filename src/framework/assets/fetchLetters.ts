import { fonts } from '#engine/load/fonts';

const FONTS = ['fz', 'hky', 'bold hky'];

/**
 * Preloads, in each font, the part that contains a character. The characters of one early screen share a part, so any
 * one of them loads all.
 */
export function fetchLetters(any: string): void {
  for (const font of FONTS) fonts.stateOf(font, any);
}
