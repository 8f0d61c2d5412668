import { instruments, type Voice } from './instruments';
import { loudness } from './loudness';
import { inRoom } from './room';

export interface Note {
  readonly by: Voice;
  /** In seconds, as is how long it lasts. */
  readonly at: number;
  readonly lasts: number;
  /** Half tones above the D in the middle of a keyboard. */
  readonly pitch: number;
  readonly loud: number;
}

interface Mix {
  readonly rate: number;
  /** How loud it shall seem, in decibels. */
  readonly level: number;
  /** A loop of so many seconds: what rings on after its end is heard at its beginning. Others end in silence. */
  readonly loop?: number;
}

const D4 = 293.66;
/** Longer than any tone and its echo. */
const RING = 4;
const SILENT = 0.001;
/** Two sounds at once are still whole. */
const HIGHEST = 0.7;

export function mix(notes: readonly Note[], { rate, level, loop }: Mix): Float32Array {
  const end = Math.max(...notes.map(({ at, lasts }) => at + lasts));
  const dry = new Float32Array(Math.round((loop ?? end + RING) * rate));
  const played = new Map<string, Float32Array>();
  for (const { by, at, lasts, pitch, loud } of notes) {
    const name = `${by} ${pitch} ${lasts}`;
    const hertz = D4 * 2 ** (pitch / 12);
    const tone = played.get(name) ?? instruments[by].play({ hertz, seconds: lasts }, rate).samples;
    played.set(name, tone);
    let place = Math.round(at * rate) % dry.length;
    for (let i = 0; i < tone.length; i++) {
      dry[place]! += tone[i]! * loud;
      if (++place === dry.length) place = 0;
    }
  }
  const heard = inRoom(dry, rate);
  const peak = heard.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  const gain = Math.min(10 ** ((level - loudness(heard, rate)) / 20), HIGHEST / peak);
  const samples = heard.map((value) => value * gain);
  return loop ? samples : samples.subarray(0, samples.findLastIndex((value) => Math.abs(value) > SILENT) + 1);
}
