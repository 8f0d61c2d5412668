import { readFile } from 'node:fs/promises';
import { rowsOf } from '#assets/rowFiles';
import { cachedFileContent, hashOf } from '../lib/cached';
import { pathsBelow } from '../lib/files';
import type { ResourceFiles } from '../resources/files';
import { createNotes, type Score } from './createNotes';
import { effectScores } from './effectScores';
import { encodeFlac } from './encodeFlac';
import { mixNotes } from './mixNotes';
import { musicScores } from './musicScores';

/** Samples per second. The soft tones have no high frequencies that would need more, and the files stay small. */
const RATE = 16_000;
/** Perceived loudness of the music in decibels. */
const MUSIC_LEVEL = -18;
const LOGIN = 'denglu';

/** All sound effects and music by path. They contain FLAC despite their extensions, which browsers accept. */
export async function soundFiles(): Promise<ResourceFiles> {
  const sources = await Promise.all(pathsBelow('tools/sound').map((path) => readFile(path)));
  const files: ResourceFiles = new Map();
  const add = (path: string, score: Score, level: number, loops = false): void => {
    const name = `sound/${hashOf(path, String(loops), ...sources)}.flac`;
    files.set(path, () => cachedFileContent(name, async () => play(score, level, loops)));
  };
  for (const [name, effect] of Object.entries(effectScores))
    add(`sound/${name}.ogg`, effect, effect.level, effect.loops);
  for (const tracks of playlists()) {
    // Loop only the tracks of playlists with a single track. Tracks without a score use the score `home`.
    for (const name of tracks)
      add(`sound/${name}.mp3`, musicScores[name] ?? musicScores.home!, MUSIC_LEVEL, tracks.length === 1);
  }
  return files;
}

/** Returns lists of background music files that play one after the other. */
function playlists(): string[][] {
  const rows = rowsOf<{ readonly fileName: string }>('BackgroundMusicRef');
  return [LOGIN, ...rows.map(({ fileName }) => fileName)].map((names) => names.split(','));
}

function play(score: Score, level: number, loops: boolean): Uint8Array {
  const { notes, length } = createNotes(score);
  const rate = score.rate ?? RATE;
  return encodeFlac(mixNotes(notes, { rate, level, loop: loops ? length : undefined }), rate);
}
