import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import subsetFont from 'subset-font';
import { cachedFilePath } from '../lib/cached';
import { mergeFonts } from './merge';
import { MAOKEN_DIR } from './sources';

/** Keeps all glyphs, in a format that can be read without a browser. */
const SFNT_OPTIONS = { keepAllGlyphs: true, targetFormat: 'sfnt' } as const;

let mergedFile: Promise<string> | null = null;

/**
 * Path of a font file with the display font's Chinese characters. Merged from the package's 113 web font files, and
 * cached.
 */
export const maokenFontPath = (): Promise<string> =>
  (mergedFile ??= cachedFilePath('fonts/MaokenAssortedSans.ttf', async () => {
    const files = (await readdir(MAOKEN_DIR)).filter((file) => file.endsWith('.woff2')).sort();
    const parts = await Promise.all(
      files.map(async (file) => subsetFont(await readFile(join(MAOKEN_DIR, file)), null, SFNT_OPTIONS)),
    );
    return mergeFonts(parts, 'MaokenAssortedSans');
  }));
