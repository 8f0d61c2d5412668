import { dice } from '#assets/art/svg';
import type { Note, Piece } from './synth';

interface Mood {
  /** Beats a minute. */
  readonly tempo: number;
  /** Half tones above the middle C of its first step. */
  readonly key: number;
  /** Share of half beats that have a note. */
  readonly lively: number;
  readonly drums?: boolean;
}

const calm: Mood = { tempo: 76, key: 0, lively: 0.45 };

/** How the places of the game sound; all others are calm. */
const moods: Readonly<Record<string, Mood>> = {
  street: { tempo: 92, key: 2, lively: 0.62 },
  denglu: { tempo: 80, key: 5, lively: 0.5 },
  story: { tempo: 70, key: -3, lively: 0.42 },
  wardrobe: { tempo: 96, key: 4, lively: 0.6 },
  fight: { tempo: 116, key: -3, lively: 0.78, drums: true },
  guild: { tempo: 88, key: -1, lively: 0.55, drums: true },
};

/** Five tones that never clash. */
const SCALE = [0, 2, 4, 7, 9] as const;
/** Steps of the scale that the bass of each bar stands on. */
const ROOTS = [0, 4, 3, 1, 0, 2, 3, 0] as const;
const BEATS = 4;

const tone = (key: number, step: number): number =>
  key + 12 * Math.floor(step / SCALE.length) + SCALE[((step % SCALE.length) + SCALE.length) % SCALE.length]!;

/** Eight bars that begin again without a seam: a plucked melody over soft broken chords. */
export function compose(name: string): Piece {
  const { tempo, key, lively, drums } = moods[name] ?? calm;
  const roll = dice(`music ${name}`);
  const beat = 60 / tempo;
  const notes: Note[] = [];
  // The second half answers the first with the same rhythm.
  const rhythm = Array.from(
    { length: BEATS * 2 * 4 },
    (_, i) => i % 8 === 0 || roll.chance(i % 2 ? lively * 0.6 : lively),
  );
  let step = 7;
  for (const [bar, root] of ROOTS.entries()) {
    const start = bar * BEATS * beat;
    notes.push({ at: start, pitch: tone(key, root) - 24, voice: 'bass', loud: 0.55 });
    for (const [i, up] of [0, 2, 4, 2].entries()) {
      notes.push({ at: start + i * beat, pitch: tone(key, root + up) - 12, loud: 0.3 });
      if (drums) notes.push({ at: start + i * beat, pitch: i % 2 ? -10 : -17, voice: 'drum', loud: i % 2 ? 0.2 : 0.4 });
    }
    for (let half = 0; half < BEATS * 2; half++) {
      if (!rhythm[(bar % 4) * BEATS * 2 + half]) continue;
      // It wanders by small steps and stays within reach of a voice.
      step = Math.max(3, Math.min(12, step + roll.pick([-2, -1, -1, 0, 1, 1, 2])));
      if (bar === ROOTS.length - 1 && half >= BEATS) step = half > BEATS ? step : 5;
      const late = roll.between(0, 0.012);
      const at = start + (half * beat) / 2 + late;
      notes.push({ at, pitch: tone(key, step), voice: 'koto', loud: half % 2 ? 0.34 : 0.46 });
    }
  }
  return { notes, length: ROOTS.length * BEATS * beat, loops: true, loud: 0.5 };
}
