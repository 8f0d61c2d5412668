import { type InstrumentName, instruments } from './instruments';
import { loudness } from './loudness';
import { addReverb } from './room';

/** Sound of one instrument, with its time, pitch and volume. `createNotes` creates notes from a score. */
export interface Note {
  readonly by: InstrumentName;
  /** Start in seconds. `lasts` is in seconds, too. */
  readonly at: number;
  readonly lasts: number;
  /** Semitones above D4, the D above middle C. */
  readonly pitch: number;
  readonly loud: number;
}

interface Mix {
  readonly rate: number;
  /** Perceived loudness of the result in decibels. */
  readonly level: number;
  /**
   * Length in seconds if the result is a loop: tones that end later continue at its beginning. Without `loop`, the
   * result ends in silence.
   */
  readonly loop?: number;
}

const D4 = 293.66;
/** Seconds added after the last note, in which any tone and its echo fade out. */
const TAIL_SECONDS = 4;
const SILENT = 0.001;
/** Maximum amplitude. At the default volume of 0.7, two sounds can play at once without clipping. */
const MAX_AMPLITUDE = 0.7;
/** Seconds of the volume fades around a loud peak. Also the range in which to look for a quiet start of a loop. */
const LIMITER_FADE = 0.05;

/** Plays notes into one sound, as samples between -1 and 1. */
export function mixNotes(notes: readonly Note[], { rate, level, loop }: Mix): Float32Array {
  const end = Math.max(...notes.map(({ at, lasts }) => at + lasts));
  const dry = new Float32Array(Math.round((loop ?? end + TAIL_SECONDS) * rate));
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
  const heard = addReverb(dry, rate);
  const gain = 10 ** ((level - loudness(heard, rate)) / 20);
  const samples = limitPeaks(
    MAX_AMPLITUDE,
    heard.map((value) => value * gain),
    Math.round(LIMITER_FADE * rate),
  );
  return loop
    ? startQuietly(samples, Math.round(LIMITER_FADE * rate))
    : samples.subarray(0, samples.findLastIndex((value) => Math.abs(value) > SILENT) + 1);
}

/**
 * Limiter: lowers the volume smoothly around samples louder than `highest`. Even music of normal loudness has such
 * peaks.
 */
function limitPeaks(highest: number, samples: Float32Array, width: number): Float32Array {
  const { length } = samples;
  const gains = new Float32Array(length).fill(1);
  for (const [i, value] of samples.entries()) {
    const gain = highest / Math.abs(value);
    if (gain >= 1) continue;
    // Wrap around at both ends, because the samples may be a loop.
    for (let k = -width; k <= width; k++) {
      const at = (i + k + length) % length;
      const hollow = 1 - (1 - gain) * (0.5 + 0.5 * Math.cos((Math.PI * k) / width));
      gains[at] = Math.min(gains[at]!, hollow);
    }
  }
  return samples.map((value, i) => value * gains[i]!);
}

/**
 * Rotates a loop so that it starts at the quietest sample within the first `within` ones. Decoders assume silence
 * outside of a file, so a loud start would click at each repetition.
 */
function startQuietly(loop: Float32Array, within: number): Float32Array {
  const swing = (at: number): number => [-2, -1, 0, 1].reduce((sum, k) => sum + Math.abs(loop.at(at + k)!), 0);
  const starts = Array.from({ length: within }, (_, at) => at);
  const start = starts.reduce((best, at) => (swing(at) < swing(best) ? at : best));
  const turned = new Float32Array(loop.length);
  turned.set(loop.subarray(start));
  turned.set(loop.subarray(0, start), loop.length - start);
  return turned;
}
