import { readFile } from 'node:fs/promises';
import { rowsOf } from '#assets/rowFiles';
import { cached, hashOf } from '../lib/cached';
import { pathsBelow } from '../lib/files';
import type { Files } from '../resources/files';
import { arrange, type Score } from './arrange';
import { effects } from './effects';
import { flac } from './flac';
import { mix } from './mix';
import { scores } from './scores';

/** Soft tones lose nothing by it, and the files stay small. */
const RATE = 16_000;
/** How loud the music seems, in decibels. */
const MUSIC = -18;
const LOGIN = 'denglu';

/** The sound of the game. Browsers look at what a file holds, not at its name. */
export async function soundFiles(): Promise<Files> {
  const sources = await Promise.all(pathsBelow('tools/sound').map((path) => readFile(path)));
  const files: Files = new Map();
  const add = (path: string, score: Score, level: number, loops = false): void => {
    const name = `sound/${hashOf(path, String(loops), ...sources)}.flac`;
    files.set(path, () => cached(name, async () => play(score, level, loops)));
  };
  for (const [name, effect] of Object.entries(effects)) add(`sound/${name}.ogg`, effect, effect.level);
  for (const tracks of playlists()) {
    // One that others follow has an end. A place without music of its own borrows that of home.
    for (const name of tracks) add(`sound/${name}.mp3`, scores[name] ?? scores.home!, MUSIC, tracks.length === 1);
  }
  return files;
}

/** Names of tracks that follow one another. */
function playlists(): string[][] {
  const rows = rowsOf<{ readonly fileName: string }>('BackgroundMusicRef');
  return [LOGIN, ...rows.map(({ fileName }) => fileName)].map((names) => names.split(','));
}

function play(score: Score, level: number, loops: boolean): Uint8Array {
  const { notes, length } = arrange(score);
  const rate = score.rate ?? RATE;
  return flac(mix(notes, { rate, level, loop: loops ? length : undefined }), rate);
}
