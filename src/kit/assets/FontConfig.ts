import { bitmapFonts } from '#engine/load/BitmapFont';
import { fonts } from '#engine/load/fonts';
import { loader } from '#engine/load/Loader';

/** Letter spacing of each bitmap font, by the name that labels ask for. */
const SPACING = {
  huobanzi: -10,
  pingfenshuzi: 0,
  zi_fwq_01: 0,
  zi_fwq_02: 0,
  yueka: 0,
  zhanli: 0,
  jingyingzhi: 0,
  zmsl: 0,
  zmcs: -14,
  chemahangzi: 0,
  zaoxinglouzi: -10,
  huobanzi_1_1: 0,
  huobanzi_2_0: 0,
  fuhualingchongzi: -10,
  chunjiehuodongzi_0: 0,
  chunjiehuodongzi_1: 0,
  qianghongbaozi: -20,
  caishenzhigouzi: -20,
  paihangbangzi: -20,
} as const;

export type BitmapFontName = keyof typeof SPACING;

/** Numbers and short titles that are drawn from pictures. */
export class FontConfig {
  /** Between the lines of the story's dialogue. */
  static readonly leading = 4;

  /** From now on texts can wear them; each is fetched for the first one that does. */
  static loadBMFont(): void {
    for (const name of Object.keys(SPACING) as BitmapFontName[]) fonts.addDrawn(name, () => load(name));
  }
}

/** Stays for good. One that can't be had is logged by the loader, and another font steps in: until the line is back. */
function load(name: BitmapFontName): Promise<void> {
  const path = `font/${name}`;
  return new Promise((resolve, reject) => {
    loader.load(`${path}.fnt`, {}, () => {
      for (const ending of ['fnt', 'png']) loader.hold(`${path}.${ending}`);
      const font = bitmapFonts.get(name);
      if (font) font.letterSpacing = SPACING[name];
      if (loader.isLost(`${path}.fnt`)) reject(new Error(`${path} was lost on the way`));
      else resolve();
    });
  });
}
