import { fonts } from '#engine/load/fonts';

const FONTS = ['fz', 'hky', 'bold hky'];

/**
 * Preloads the characters of an early screen in each font. Font files are split into parts, and each early screen has a
 * part with all its characters: `any` is one of these characters.
 */
export function fetchLetters(any: string): void {
  for (const font of FONTS) fonts.stateOf(font, any);
}
