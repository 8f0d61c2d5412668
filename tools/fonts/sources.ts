import { readFile } from 'node:fs/promises';

const EXPO = 'node_modules/@expo-google-fonts';

/** Font file with the Latin letters and digits of the display font. */
export const FREDOKA_FILE = `${EXPO}/fredoka/600SemiBold/Fredoka_600SemiBold.ttf`;
/** Font file for body text. Contains more characters than the display font. */
export const NOTO_FILE = `${EXPO}/noto-sans-sc/500Medium/NotoSansSC_500Medium.ttf`;
export const NOTO_BOLD_FILE = `${EXPO}/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf`;
/** Folder with the display font's Chinese characters, split into 113 files. */
export const MAOKEN_DIR = 'node_modules/@chinese-fonts/mksjh/dist/MaokenAssortedSans1.30';

/** Licence texts of all fonts with their authors' names, which must be distributed together with the fonts. */
export async function fontLicences(): Promise<string> {
  const texts = await Promise.all(
    [`${EXPO}/fredoka/LICENSE_FONT`, `${EXPO}/noto-sans-sc/LICENSE_FONT`].map((path) => readFile(path, 'utf8')),
  );
  const css = await readFile(`${MAOKEN_DIR}/result.css`, 'utf8');
  const maoken = css.slice(css.indexOf('fontFamily:'), css.indexOf('sampleText:'));
  return [...texts, maoken].join(`\n\n${'='.repeat(60)}\n\n`);
}
