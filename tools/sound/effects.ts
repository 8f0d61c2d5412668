import type { Piece, Voicing } from './synth';

/** Pitches one after the other. */
function run(pitches: readonly number[], step: number, voice: Voicing, ring: number): Piece {
  const notes = pitches.map((pitch, i) => ({ at: i * step, pitch, voice, loud: 0.7 + (0.3 * i) / pitches.length }));
  return { notes, length: pitches.length * step + ring };
}

const together = (...effects: readonly Piece[]): Piece => ({
  notes: effects.flatMap(({ notes }) => notes),
  length: Math.max(...effects.map(({ length }) => length)),
});

const success = together(run([7, 12, 16, 19, 24], 0.09, 'marimba', 1.2), run([0, 0, 12, 12, 28], 0.09, 'bell', 1.7));
const failure = run([12, 9, 5, 4], 0.17, 'koto', 1.4);
const levelUp = together(run([4, 7, 9, 12, 16, 19, 21, 24], 0.055, 'koto', 1.6), run([12, 24], 0.4, 'bell', 1.4));
const reward = together(run([16, 19, 24], 0.075, 'bell', 1.4), run([4, 7, 12], 0.075, 'marimba', 0.8));

/** Short sounds by the name that the game asks for them. */
export const effects: Readonly<Record<string, Piece>> = {
  '1dianjianniu': { ...run([19], 0, 'marimba', 0.22), loud: 0.3 },
  '5huodejiangli': reward,
  '7jiesuanchenggong': success,
  '10yingcaishengji': levelUp,
  '12yanduchenggong': success,
  '13yandushiba': failure,
  '15jiesuan2xing': run([12, 19], 0.16, 'bell', 1.5),
  '17huodefuzhuang': run([12, 16, 19, 21, 24, 28, 31], 0.07, 'bell', 1.7),
  '29kuojianchenggong': together(run([0, 0, 0], 0.14, 'drum', 0.4), success),
  '30jueseshengxing': levelUp,
  duijue: together(run([-12, -12, -7], 0.22, 'drum', 0.6), run([0, 5, 7], 0.22, 'koto', 1.4)),
  qingdian: together(run([0, 0, 5, 0, 5], 0.12, 'drum', 0.5), run([12, 16, 19, 24, 19, 24, 28], 0.12, 'marimba', 1)),
  zhandoushengli: success,
  zhandoushibai: failure,
};
