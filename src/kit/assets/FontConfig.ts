import { bitmapFonts } from '#engine/load/BitmapFont';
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

  static loadBMFont(): Promise<void> {
    return load(Object.keys(SPACING) as BitmapFontName[]);
  }

  /** Those that the login shows. */
  static preLoadBMFont(): Promise<void> {
    return load(['zi_fwq_01', 'zi_fwq_02']);
  }
}

/** A font that can't be had is logged by the loader, and the others serve all the same. */
function load(names: readonly BitmapFontName[]): Promise<void> {
  return new Promise((resolve) => {
    loader.load(
      names.map((name) => `font/${name}.fnt`),
      {},
      () => {
        for (const name of names) {
          const font = bitmapFonts.get(name);
          if (font) font.letterSpacing = SPACING[name];
        }
        resolve();
      },
    );
  });
}
