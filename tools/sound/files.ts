import { readFile } from 'node:fs/promises';
import type { Files } from '../resources/files';
import { effects } from './effects';
import { compose } from './music';
import { render } from './synth';

const EFFECT_RATE = 22_050;
/** Soft tones lose nothing by it, and the loops stay small. */
const MUSIC_RATE = 16_000;
const LOGIN = 'denglu';

/** Stand-ins for recordings. Browsers look at what a file holds, not at its name. */
export async function soundFiles(): Promise<Files> {
  const table = JSON.parse(await readFile('assets/tables/BackgroundMusicRef.json', 'utf8')) as { fileName: string }[];
  const tracks = new Set([LOGIN, ...table.flatMap(({ fileName }) => fileName.split(','))]);
  const files: Files = new Map();
  for (const [name, piece] of Object.entries(effects)) {
    files.set(`sound/${name}.ogg`, async () => render(piece, EFFECT_RATE));
  }
  for (const name of tracks) files.set(`sound/${name}.mp3`, async () => render(compose(name), MUSIC_RATE));
  return files;
}
