/** Fur colours of a pet: back, belly and markings. */
export interface Coat {
  readonly fur: string;
  readonly belly: string;
  readonly mark: string;
}

const coat = (fur: string, belly: string, mark: string): Coat => ({ fur, belly, mark });

export const furColours = {
  ginger: coat('#f9b063', '#fff3e0', '#e58436'),
  snow: coat('#fdf3ea', '#ffffff', '#e9b9a6'),
  smoke: coat('#a9b4cf', '#f6f4fb', '#7482ab'),
  cocoa: coat('#b9805c', '#ffe9cf', '#84543f'),
  rose: coat('#f9a8b8', '#fff1ef', '#e2708c'),
  honey: coat('#fbd07a', '#fffaea', '#dd9a3e'),
  midnight: coat('#6d6a9a', '#e9e4fa', '#474373'),
  mint: coat('#93d8bd', '#f4fff6', '#4fa98e'),
  lilac: coat('#c2aaf0', '#fbf4ff', '#8d70cc'),
} as const;
