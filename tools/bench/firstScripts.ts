import { gzipSync } from 'node:zlib';
import { clientFileReader } from '../lib/client';

/**
 * Compressed size in bytes of all scripts to which the production page's HTML refers. The first screen waits for them.
 */
export async function firstScriptBytes(): Promise<number> {
  const read = await clientFileReader({ mode: 'production' });
  const page = String(await read('index.html'));
  const scripts = [...page.matchAll(/(?:src|href)="\.\/([^"]+\.js)"/g)].map(([, path]) => path!);
  const files = await Promise.all(scripts.map(read));
  return files.reduce((sum, file) => sum + gzipSync(file!).length, 0);
}
