/** Tone of a parsed line of notation. `at` and `lasts` are in steps of half a beat. */
export interface NotatedTone {
  readonly at: number;
  readonly lasts: number;
  /** Semitones above the first tone of the scale. */
  readonly pitch: number;
}

const SCALE: Readonly<Record<string, number>> = { 1: 0, 2: 2, 3: 4, 4: 5, 5: 7, 6: 9, 7: 11 };

/** Tones of a chord, by the letters that stand for them: `{ a: '1', b: '3' }`. */
type Chord = Readonly<Record<string, string>>;

/** Splits a line of notation into its steps of half a beat. Spaces and vertical bars are ignored. */
export const splitSteps = (line: string): string[] => line.match(/\([^)]*\)|[^\s|][',]*/g) ?? [];

/**
 * Parses the steps of a line in numbered musical notation (jianpu):
 *
 *     1 to 7       tone of the scale
 *     a, b, c, r   tone of the current chord
 *     1' or 1,     the tone one octave higher or lower
 *     -            prolongs the previous tone
 *     .            rest
 *     (12)         tones that share a step
 */
export function parseNotation(line: readonly string[], chordAt: (step: number) => Chord = () => ({})): NotatedTone[] {
  const tones: { at: number; lasts: number; pitch: number }[] = [];
  let sounds = false;
  for (const [at, step] of line.entries()) {
    const signs = step.match(/[^()\s][',]*/g) ?? [];
    const lasts = 1 / signs.length;
    for (const [i, sign] of signs.entries()) {
      if (sign === '-') {
        if (sounds) tones.at(-1)!.lasts += lasts;
        continue;
      }
      sounds = sign !== '.';
      if (sounds) tones.push({ at: at + i * lasts, lasts, pitch: pitchOf(sign, chordAt(at)) });
    }
  }
  return tones;
}

function pitchOf(sign: string, chord: Chord): number {
  const [name = '', ...marks] = (chord[sign[0]!] ?? sign[0]!) + sign.slice(1);
  const octaves = marks.reduce((sum, mark) => sum + (mark === "'" ? 1 : -1), 0);
  return SCALE[name]! + 12 * octaves;
}
