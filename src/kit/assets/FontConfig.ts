import { bitmapFonts } from '#engine/load/BitmapFont';
import { fonts } from '#engine/load/fonts';
import { loader } from '#engine/load/Loader';

/** Letter spacing of the bitmap fonts, by font name. */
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

/** Registers bitmap fonts: digits and short titles whose letters are pictures. */
export class FontConfig {
  /** Line spacing of dialogues in the story. */
  static readonly leading = 4;

  /** Registers all bitmap fonts. Each is downloaded when a text first uses it. */
  static loadBMFont(): void {
    for (const name of Object.keys(SPACING) as BitmapFontName[]) fonts.addDrawn(name, () => load(name));
  }
}

/**
 * Loads a font and keeps it in memory. Rejects if the connection failed, so that the download is retried. Resolves if
 * the file is missing: texts then use their fallback font.
 */
function load(name: BitmapFontName): Promise<void> {
  const path = `font/${name}`;
  return new Promise((resolve, reject) => {
    loader.load(`${path}.fnt`, {}, () => {
      for (const ending of ['fnt', 'png']) loader.hold(`${path}.${ending}`);
      const font = bitmapFonts.get(name);
      if (font) font.letterSpacing = SPACING[name];
      if (loader.isLost(`${path}.fnt`)) reject(new Error(`the connection failed while ${path} was loading`));
      else resolve();
    });
  });
}
