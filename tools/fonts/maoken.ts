import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import subsetFont from 'subset-font';
import { cachedFile } from '../lib/cached';
import { mergeFonts } from './merge';
import { MAOKEN } from './sources';

/** Every glyph, in the format that can be read without a browser. */
const PLAIN = { keepAllGlyphs: true, targetFormat: 'sfnt' } as const;

let whole: Promise<string> | null = null;

/** Chinese characters of the display font. The package has them in 113 pieces that only browsers read. */
export const maokenFile = (): Promise<string> =>
  (whole ??= cachedFile('fonts/MaokenAssortedSans.ttf', async () => {
    const files = (await readdir(MAOKEN)).filter((file) => file.endsWith('.woff2')).sort();
    const parts = await Promise.all(
      files.map(async (file) => subsetFont(await readFile(join(MAOKEN, file)), null, PLAIN)),
    );
    return mergeFonts(parts, 'MaokenAssortedSans');
  }));
