import { pictureOf } from '#assets/art/catalogue';
import type { Size } from '#assets/art/svg';
import { remembered } from '../lib/cached';
import { lastChange } from '../lib/files';
import { ROWS } from '../lib/kinds';
import { bareFontIndex } from './fonts';
import { INDEXES } from './operator';
import { namedPictures } from './pictures';
import { resource, shelfOf } from './resource';

const FONT_INDEX = 'font/index.json';
const PICTURE = /\.(?:png|jpg)$/;

/**
 * Like `resource`, but for headless clients: pictures are only PNG headers with their size, and none is in an atlas.
 */
export async function resourceHeaders(path: string): Promise<Buffer | null> {
  if (path === 'fileconfig.json') return Buffer.from('{}');
  if (path === FONT_INDEX) return bareFontIndex();
  if (!PICTURE.test(path)) return resource(path);
  const { width, height } = await sizeOf(path);
  const header = Buffer.alloc(24);
  header.writeUInt32BE(0x89504e47, 0);
  header.writeUInt32BE(width, 16);
  header.writeUInt32BE(height, 20);
  return header;
}

let state = '';

/** Size of a picture. Cached, because the picture must be drawn to know it. Some drawings depend on design tables. */
function sizeOf(path: string): Promise<Size> {
  state ||= lastChange(['assets/art']) + lastChange(['src'], ROWS);
  return remembered(`sizes/${path}`, state, async () => {
    const { width, height } = pictureOf(path);
    return { width, height };
  });
}

let pictures: Promise<ReadonlySet<string>> | null = null;

/** Whether a released client has the file, too. Here, missing files are created on request. */
export async function isReleased(path: string): Promise<boolean> {
  if (INDEXES.includes(path) || path === FONT_INDEX) return true;
  const shelf = await shelfOf(path);
  if (shelf) return shelf.has(path);
  pictures ??= namedPictures().then((paths) => new Set(paths));
  return (await pictures).has(path);
}
