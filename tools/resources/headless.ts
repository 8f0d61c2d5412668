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

/** What `resource` gives, for clients that show nothing: pictures are headers with their size, and none is packed. */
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

/** A picture has to be drawn before it has a size. Tables say how some look. */
function sizeOf(path: string): Promise<Size> {
  state ||= lastChange(['assets/art']) + lastChange(['src'], ROWS);
  return remembered(`sizes/${path}`, state, async () => {
    const { width, height } = pictureOf(path);
    return { width, height };
  });
}

let pictures: Promise<ReadonlySet<string>> | null = null;

/** Whether a released client has the file, too: here, all that it lacks is made when somebody asks. */
export async function isReleased(path: string): Promise<boolean> {
  if (INDEXES.includes(path) || path === FONT_INDEX) return true;
  const shelf = await shelfOf(path);
  if (shelf) return shelf.has(path);
  pictures ??= namedPictures().then((paths) => new Set(paths));
  return (await pictures).has(path);
}
