import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import subsetFont from 'subset-font';
import { cachedFilePath, hashOf } from '../lib/cached';
import { mergeFonts } from './merge';
import { MAOKEN_DIR } from './sources';

/** Options that keep all glyphs of a web font, and unpack the font to a format that `mergeFonts` can read. */
const SFNT_OPTIONS = { keepAllGlyphs: true, targetFormat: 'sfnt' } as const;

let mergedFile: Promise<string> | null = null;

/** Path of a font file with the display font's Chinese characters, merged from many web font files. */
export const maokenFontPath = (): Promise<string> => (mergedFile ??= createMergedFile());

async function createMergedFile(): Promise<string> {
  const files = (await readdir(MAOKEN_DIR)).filter((file) => file.endsWith('.woff2')).sort();
  // The file names are enough as cache key, because each name is a hash of the file's content.
  return cachedFilePath(`fonts/MaokenAssortedSans.${hashOf(...files)}.ttf`, async () => {
    const parts = await Promise.all(
      files.map(async (file) => subsetFont(await readFile(join(MAOKEN_DIR, file)), null, SFNT_OPTIONS)),
    );
    return mergeFonts(parts, 'MaokenAssortedSans');
  });
}
