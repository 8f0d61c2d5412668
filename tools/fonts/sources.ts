import { readFile } from 'node:fs/promises';

const EXPO = 'node_modules/@expo-google-fonts';

/** Letters and digits of the display font. */
export const FREDOKA = `${EXPO}/fredoka/600SemiBold/Fredoka_600SemiBold.ttf`;
export const NOTO = `${EXPO}/noto-sans-sc/500Medium/NotoSansSC_500Medium.ttf`;
export const NOTO_BOLD = `${EXPO}/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf`;
/** Chinese characters of the display font, in 113 pieces. */
export const MAOKEN = 'node_modules/@chinese-fonts/mksjh/dist/MaokenAssortedSans1.30';

/** The SIL Open Font License has to lie beside the fonts, with the names of their makers. */
export async function licences(): Promise<string> {
  const texts = await Promise.all(
    [`${EXPO}/fredoka/LICENSE_FONT`, `${EXPO}/noto-sans-sc/LICENSE_FONT`].map((path) => readFile(path, 'utf8')),
  );
  const css = await readFile(`${MAOKEN}/result.css`, 'utf8');
  const maoken = css.slice(css.indexOf('fontFamily:'), css.indexOf('sampleText:'));
  return [...texts, maoken].join(`\n\n${'='.repeat(60)}\n\n`);
}
