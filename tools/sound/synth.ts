import { dice } from '#assets/art/svg';

export type Voicing = 'marimba' | 'koto' | 'bell' | 'bass' | 'drum';

export interface Note {
  /** Seconds. */
  readonly at: number;
  /** Half tones above the middle C. */
  readonly pitch: number;
  readonly loud?: number;
  readonly voice?: Voicing;
}

interface Partial {
  readonly ratio: number;
  readonly loud: number;
  /** Seconds until it has all but died away. */
  readonly fades: number;
}

/** What an instrument sounds of: overtones, the higher ones shorter. */
const voicings: Readonly<Record<Voicing, readonly Partial[]>> = {
  marimba: [
    { ratio: 1, loud: 1, fades: 0.9 },
    { ratio: 3.93, loud: 0.22, fades: 0.22 },
    { ratio: 9.2, loud: 0.06, fades: 0.07 },
  ],
  koto: [1, 2, 3, 4, 5, 6].map((ratio) => ({
    ratio: ratio * (1 + 0.0004 * ratio * ratio),
    loud: 0.85 / ratio ** 1.25,
    fades: 2.2 / ratio ** 0.8,
  })),
  bell: [
    { ratio: 1, loud: 0.8, fades: 1.6 },
    { ratio: 2.01, loud: 0.35, fades: 1 },
    { ratio: 3.01, loud: 0.18, fades: 0.6 },
    { ratio: 5.4, loud: 0.07, fades: 0.3 },
  ],
  bass: [
    { ratio: 1, loud: 1, fades: 1.8 },
    { ratio: 2, loud: 0.3, fades: 0.9 },
  ],
  drum: [
    { ratio: 1, loud: 1, fades: 0.35 },
    { ratio: 1.6, loud: 0.5, fades: 0.2 },
    { ratio: 2.3, loud: 0.2, fades: 0.1 },
  ],
};

const MIDDLE_C = 261.63;
const ATTACK = 0.004;
/** Longer than any tone. */
const RING = 3;
/** The share of a sound in which it ends. */
const FADE_OUT = 0.3;
/** ln(1000): after `fades` seconds 60 dB are gone. */
const SILENT = 6.9;

export interface Piece {
  readonly notes: readonly Note[];
  /** Seconds. */
  readonly length: number;
  /** What rings on after the end sounds at the beginning: a loop has no seam. */
  readonly loops?: boolean;
  /** Its loudest moment, 0 to 1. */
  readonly loud?: number;
}

/** Renders a piece as a WAV file. */
export function render({ notes, length, loops = false, loud = 0.6 }: Piece, rate: number): Uint8Array {
  const whole = Math.round(length * rate);
  // Without a seam to hide, the end rings on outside of the file.
  const samples = new Float32Array(loops ? whole : whole + rate * RING);
  for (const note of notes) play(note, samples, rate);
  addRoom(samples, rate);
  const heard = samples.subarray(0, whole);
  if (!loops) for (let i = 1; i <= whole * FADE_OUT; i++) heard[whole - i]! *= i / (whole * FADE_OUT);
  const peak = heard.reduce((most, value) => Math.max(most, Math.abs(value)), 0.001);
  return wav(heard, rate, loud / peak);
}

function play({ at, pitch, loud = 1, voice = 'marimba' }: Note, samples: Float32Array, rate: number): void {
  const tone = MIDDLE_C * 2 ** (pitch / 12);
  const from = Math.round(at * rate);
  for (const { ratio, loud: share, fades } of voicings[voice]) {
    const step = (tone * ratio * 2 * Math.PI) / rate;
    if (step > Math.PI * 0.9) continue;
    const fade = Math.exp(-SILENT / (fades * rate));
    let strength = loud * share;
    for (let i = 0, end = fades * rate; i < end; i++) {
      samples[(from + i) % samples.length]! += Math.sin(i * step) * strength * Math.min(1, i / (ATTACK * rate));
      strength *= fade;
    }
  }
}

/** A little of what walls give back. */
function addRoom(samples: Float32Array, rate: number): void {
  const dry = samples.slice();
  const roll = dice('room');
  for (let echo = 1; echo <= 7; echo++) {
    const late = Math.round(rate * (0.03 * echo + roll.between(0, 0.02)));
    const share = 0.2 * 0.72 ** echo;
    for (let i = 0; i < dry.length; i++) samples[(i + late) % samples.length]! += dry[i]! * share;
  }
}

function wav(samples: Float32Array, rate: number, gain: number): Uint8Array {
  const file = Buffer.alloc(44 + samples.length * 2);
  file.write('RIFF', 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20); // plain samples
  file.writeUInt16LE(1, 22); // one channel
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(rate * 2, 28);
  file.writeUInt16LE(2, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(samples.length * 2, 40);
  for (const [i, value] of samples.entries()) file.writeInt16LE(Math.round(value * gain * 32_767), 44 + i * 2);
  return file;
}
