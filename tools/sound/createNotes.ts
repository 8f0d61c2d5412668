import { seededRandom } from '#assets/art/svg';
import { type InstrumentName, instruments } from './instruments';
import type { Note } from './mixNotes';
import { parseNotation, splitSteps } from './notation';

/** Part of a score: the notation of each instrument. All of them play at the same time. */
export type ScoreSection = { readonly [by in InstrumentName]?: string } & {
  /** Chords of each bar: in "1 6 25 1", bar 3 has two chords. The instruments' lines repeat until the last bar. */
  readonly chords?: string;
  /** Instrument that accompanies the melody, and is played more softly. */
  readonly behind?: InstrumentName;
};

/** Notation of a piece of music or a sound effect, with its tempo. */
export interface Score {
  /** Beats per minute. */
  readonly tempo: number;
  /** Beats per bar, 4 by default. */
  readonly beats?: number;
  /**
   * Sample rate, if lower than the default. This makes the file smaller, and is enough for music without high notes.
   */
  readonly rate?: number;
  readonly sections: readonly ScoreSection[];
}

/**
 * Notes of each chord: "r" is the root for the bass, "a" to "c" lie close together. All except the root of chord 4
 * belong to the five-tone scale of the melodies, so that no sound effect clashes with the music.
 */
const CHORDS: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  1: { r: '1', a: '1', b: '3', c: '5' },
  2: { r: '2', a: '1', b: '3', c: '6' },
  3: { r: '3,', a: '1', b: '3', c: '5' },
  4: { r: '4,', a: '1', b: '5', c: '6' },
  5: { r: '5,', a: '2', b: '5', c: '6' },
  6: { r: '6,', a: '1', b: '3', c: '6' },
};

/** Converts a score to notes. Their times and the total `length` are in seconds. */
export function createNotes({ tempo, beats = 4, sections }: Score): { notes: Note[]; length: number } {
  const bar = beats * 2;
  const step = 30 / tempo;
  const roll = seededRandom('hands');
  const notes: Note[] = [];
  let start = 0;
  for (const { chords, behind, ...lines } of sections) {
    const parts = Object.entries(lines).map(([by, line]) => ({ by: by as InstrumentName, line: splitSteps(line) }));
    const length = (chords?.split(' ').length ?? 0) * bar || Math.max(...parts.map(({ line }) => line.length));
    for (const { by, line } of parts) {
      const { octave } = instruments[by];
      const loud = instruments[by].loud * (by === behind ? 0.55 : 1);
      const whole = chords ? Array.from({ length }, (_, i) => line[i % line.length]!) : line;
      for (const { at, lasts, pitch } of parseNotation(whole, (place) => chordAt(chords, place / bar))) {
        notes.push({
          by,
          // Add a small random delay, to sound like a human player.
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

/**
 * Returns the notes of the chord at a position, which is given in bars. Chords that are written together, such as "25",
 * share a bar.
 */
function chordAt(chords = '1', bar: number): Readonly<Record<string, string>> {
  const names = chords.split(' ')[Math.floor(bar)] ?? '1';
  return CHORDS[names[Math.floor((bar % 1) * names.length)]!]!;
}

/**
 * Relative volume of a note by its position in steps. The first beat of a bar is the loudest, and the volume rises and
 * falls once every four bars.
 */
function stress(at: number, bar: number): number {
  const beat = at % bar === 0 ? 1 : at % 2 === 0 ? 0.9 : 0.78;
  return beat * (0.9 + 0.15 * Math.sin((Math.PI * (at % (bar * 4))) / (bar * 4)));
}
