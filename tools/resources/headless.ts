import { pictureOf } from '#assets/art/catalogue';
import { resource } from './resource';

/** What `resource` gives, for clients that show nothing: pictures are headers with their size, and none is packed. */
export async function resourceHeaders(path: string): Promise<Buffer | null> {
  if (path === 'fileconfig.json') return Buffer.from('{}');
  if (!path.endsWith('.png') && !path.endsWith('.jpg')) return resource(path);
  const { width, height } = pictureOf(path);
  const header = Buffer.alloc(24);
  header.writeUInt32BE(0x89504e47, 0);
  header.writeUInt32BE(width, 16);
  header.writeUInt32BE(height, 20);
  return header;
}
