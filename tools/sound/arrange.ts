import { seededRandom } from '#assets/art/svg';
import { instruments, type Voice } from './instruments';
import type { Note } from './mix';
import { read, steps } from './notation';

/** Lines that sound together. */
export type Section = { readonly [by in Voice]?: string } & {
  /** One for each bar. A line that is shorter begins again. */
  readonly chords?: string;
  /** Who leaves the melody to others. */
  readonly behind?: Voice;
};

export interface Score {
  /** Beats a minute. */
  readonly tempo: number;
  /** In a bar. */
  readonly beats?: number;
  /** Samples a second: fewer than others have, where nothing sounds so high. */
  readonly rate?: number;
  readonly sections: readonly Section[];
}

/**
 * "r" is the root, for the bass; the others lie close together. But for one root, all are of the five tones that the
 * melodies have, so that no sound of the game clashes with its music.
 */
const CHORDS: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  1: { r: '1', a: '1', b: '3', c: '5' },
  2: { r: '2', a: '1', b: '3', c: '6' },
  3: { r: '3,', a: '1', b: '3', c: '5' },
  4: { r: '4,', a: '1', b: '5', c: '6' },
  5: { r: '5,', a: '2', b: '5', c: '6' },
  6: { r: '6,', a: '1', b: '3', c: '6' },
};

/** The notes of a score, and how many seconds it lasts. */
export function arrange({ tempo, beats = 4, sections }: Score): { notes: Note[]; length: number } {
  const bar = beats * 2;
  const step = 30 / tempo;
  const roll = seededRandom('hands');
  const notes: Note[] = [];
  let start = 0;
  for (const { chords, behind, ...lines } of sections) {
    const parts = Object.entries(lines).map(([by, line]) => ({ by: by as Voice, line: steps(line) }));
    const length = (chords?.split(' ').length ?? 0) * bar || Math.max(...parts.map(({ line }) => line.length));
    for (const { by, line } of parts) {
      const { octave } = instruments[by];
      const loud = instruments[by].loud * (by === behind ? 0.55 : 1);
      const whole = chords ? Array.from({ length }, (_, i) => line[i % line.length]!) : line;
      for (const { at, lasts, pitch } of read(whole, (place) => chordAt(chords, place / bar))) {
        notes.push({
          by,
          // No hand is a clock.
          at: (start + at) * step + roll.between(0, 0.012),
          lasts: lasts * step,
          pitch: pitch + octave * 12,
          loud: loud * stress(at, bar) * roll.between(0.92, 1.08),
        });
      }
    }
    start += length;
  }
  return { notes, length: start * step };
}

/** Names that are written together share a bar. */
function chordAt(chords = '1', bar: number): Readonly<Record<string, string>> {
  const names = chords.split(' ')[Math.floor(bar)] ?? '1';
  return CHORDS[names[Math.floor((bar % 1) * names.length)]!]!;
}

/** The first beat is the firmest, and every four bars swell and sink like a breath. */
function stress(at: number, bar: number): number {
  const beat = at % bar === 0 ? 1 : at % 2 === 0 ? 0.9 : 0.78;
  return beat * (0.9 + 0.15 * Math.sin((Math.PI * (at % (bar * 4))) / (bar * 4)));
}
