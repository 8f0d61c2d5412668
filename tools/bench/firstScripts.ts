import { gzipSync } from 'node:zlib';
import { clientFileReader } from '../lib/client';

/** Compressed size in bytes of all scripts that the production page loads before its first screen. */
export async function firstScriptBytes(): Promise<number> {
  const read = await clientFileReader({ mode: 'production' });
  const page = String(await read('index.html'));
  const scripts = [...page.matchAll(/(?:src|href)="\.\/([^"]+\.js)"/g)].map(([, path]) => path!);
  const files = await Promise.all(scripts.map(read));
  return files.reduce((sum, file) => sum + gzipSync(file!).length, 0);
}
