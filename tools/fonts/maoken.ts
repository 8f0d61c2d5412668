import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import subsetFont from 'subset-font';
import { cachedFile } from '../lib/cached';
import { mergeFonts } from './merge';
import { MAOKEN } from './sources';

/** Keeps all glyphs, in a format that can be read without a browser. */
const PLAIN = { keepAllGlyphs: true, targetFormat: 'sfnt' } as const;

let whole: Promise<string> | null = null;

/**
 * Path of a font file with the display font's Chinese characters. Merged from the package's 113 web font files, and
 * cached.
 */
export const maokenFile = (): Promise<string> =>
  (whole ??= cachedFile('fonts/MaokenAssortedSans.ttf', async () => {
    const files = (await readdir(MAOKEN)).filter((file) => file.endsWith('.woff2')).sort();
    const parts = await Promise.all(
      files.map(async (file) => subsetFont(await readFile(join(MAOKEN, file)), null, PLAIN)),
    );
    return mergeFonts(parts, 'MaokenAssortedSans');
  }));
