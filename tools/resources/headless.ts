import { pictureOf } from '#assets/art/catalogue';
import type { Size } from '#assets/art/svg';
import { cachedResult } from '../lib/cached';
import { hashFolders } from '../lib/files';
import { ROWS_FILE } from '../lib/kinds';
import { emptyFontIndex } from './fonts';
import { INDEX_FILES } from './operator';
import { findGroupFiles, readResource } from './readResource';

const FONT_INDEX = 'font/index.json';
const PICTURE = /\.(?:png|jpg)$/;

/** Like `readResource`, but for headless clients: pictures are only PNG headers with the right size. */
export async function headlessResource(path: string): Promise<Buffer | null> {
  if (path === 'fileconfig.json') return Buffer.from('{}');
  if (path === FONT_INDEX) return emptyFontIndex();
  if (!PICTURE.test(path)) return readResource(path);
  const { width, height } = await sizeOf(path);
  const header = Buffer.alloc(24);
  header.writeUInt32BE(0x89504e47, 0);
  header.writeUInt32BE(width, 16);
  header.writeUInt32BE(height, 20);
  return header;
}

let state = '';

/**
 * Size of a picture. Cached on disk, because the picture must be drawn to find out its size. The cache depends on the
 * design tables, which some drawings use.
 */
function sizeOf(path: string): Promise<Size> {
  state ||= hashFolders(['assets/art']) + hashFolders(['src'], ROWS_FILE);
  return cachedResult(`sizes/${path}`, state, async () => {
    const { width, height } = pictureOf(path);
    return { width, height };
  });
}

/** Whether a release contains the file. Doesn't create the file. */
export const isReleasedFile = async (path: string): Promise<boolean> =>
  INDEX_FILES.includes(path) || path === FONT_INDEX || (await findGroupFiles(path)).has(path);
