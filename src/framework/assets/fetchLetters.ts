import { fonts } from '#engine/load/fonts';

const FONTS = ['fz', 'hky', 'bold hky'];

/** What a newcomer reads on one screen lies together in each font: any letter of it brings the others. */
export function fetchLetters(any: string): void {
  for (const font of FONTS) fonts.stateOf(font, any);
}
