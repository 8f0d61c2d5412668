import { word } from '#assets/art/lettering';
import { group, path, seededRandom, stroke, verticalGradient } from '#assets/art/svg';
import { clear, opaque } from './effectParts';
import { keys, settle, swing } from './keys';
import { EffectBuilder } from './stage';

const LENGTH = 3.2;
/** Offset in pixels that moves the effect from its position in `DressResultView` to the figure's head. */
const MIDDLE = { x: 262, y: -530 };
const petal = path(
  'M0 30C-26 14 -24 -20 0 -32C24 -20 26 14 0 30Z',
  verticalGradient('#f6eef8', '#b9a3cf'),
  stroke('#9c86b8', 2),
);

/** Shown when the player's outfit fails in a contest: magnolia petals fall below the word "失败" (failed). */
export function outfitFailedEffect(): EffectBuilder {
  const letters = word('失败', '#8a86b8');
  const drawing = group(letters.body, { x: -letters.width / 2, y: -letters.height / 2 });
  const stage = new EffectBuilder(MIDDLE)
    .picture('word', drawing, letters.width + 24, letters.height + 24, 1.6)
    .picture('petal', petal, 60, 70, 1.2);
  const motion = stage.motion('play');
  const roll = seededRandom('withering');
  for (let i = 0; i < 18; i++) {
    const name = `petal ${i}`;
    const start = roll.between(0, 0.9);
    const x = (i % 2 ? 1 : -1) * roll.between(150, 350);
    stage.put(name, 'petal', { x, y: roll.between(-180, 120), scale: roll.between(0.5, 1), color: clear });
    motion
      .bone(
        name,
        'translate',
        keys([
          [start, {}],
          [start + 2.2, { x: roll.between(-70, 70), y: -roll.between(420, 640) }],
        ]),
      )
      .bone(name, 'rotate', swing(LENGTH, 2, { angle: 60 }, i / 18))
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.3, opaque],
        [start + 1.7, opaque],
        [start + 2.2, clear],
      ]);
  }
  stage.put('word', 'word', { color: clear });
  motion
    .bone(
      'word',
      'translate',
      keys(
        [
          [0.3, { y: 60 }],
          [0.9, { y: 0 }],
        ],
        settle,
      ),
    )
    .color('word', [
      [0, clear],
      [0.3, clear],
      [0.8, opaque],
      [LENGTH, opaque],
    ]);
  return stage;
}
