/** A main colour with matching colours for trim and accents. */
export interface Dye {
  readonly main: string;
  readonly trim: string;
  readonly accent: string;
}

const dye = (main: string, trim: string, accent: string): Dye => ({ main, trim, accent });

/** Colour sets for generated pictures, such as vehicles and emblems. */
export const dyes = {
  coral: dye('#f2726f', '#ffe6bd', '#4fa896'),
  sky: dye('#5fb2e8', '#fff3d2', '#f7916f'),
  gold: dye('#f8b13c', '#fff2cf', '#d9576a'),
  lilac: dye('#a98be6', '#ffe9f0', '#f6b04c'),
  mint: dye('#57c192', '#fff5d6', '#ef7d92'),
  rose: dye('#f58fae', '#fff3e6', '#8a78d2'),
  indigo: dye('#5f78cf', '#ffe3a6', '#ef7f86'),
  jade: dye('#3fa58f', '#ffeccb', '#f2a04a'),
  plum: dye('#b3578c', '#ffdfc2', '#59a9c9'),
  pearl: dye('#f7e6d2', '#f3b7a6', '#9a86da'),
} as const;
