import { expect, it } from 'vitest';
import { musicScores } from './musicScores';
import { parseNotation, splitSteps } from './notation';

it('parses musical notation with octaves, rests, shared steps and chords', () => {
  const written = splitSteps("1'- (35,). | r'");
  expect(parseNotation(written, () => ({ r: '6,' })).map(({ at, lasts, pitch }) => [at, lasts, pitch])).toEqual([
    [0, 2, 12],
    [2, 0.5, 4],
    [2.5, 0.5, -5],
    [4, 1, 9],
  ]);
});

it('has only complete bars in the background music', () => {
  const wrong = Object.entries(musicScores).flatMap(([name, { beats = 4, sections }]) =>
    sections.flatMap(({ chords = '', behind, ...lines }, section) =>
      Object.entries(lines)
        .filter(([, line]) => {
          const bars = line.split(/[|\n]/).map((bar) => splitSteps(bar).length / beats / 2);
          const whole = bars.reduce((sum, bar) => sum + bar, 0);
          return bars.some((bar) => bar % 1 !== 0) || chords.split(' ').length % whole !== 0;
        })
        .map(([by]) => `${name}, section ${section + 1}, ${by}`),
    ),
  );
  expect(wrong).toEqual([]);
});
