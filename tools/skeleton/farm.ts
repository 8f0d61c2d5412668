import { tree } from '#assets/art/scenes/nature';
import { circle, darker, group, lighter, line, path, radialGradient, stroke, verticalGradient } from '#assets/art/svg';
import { burst, clear, flash, fourPointedStar, lightRing, opaque, scatter } from './effectParts';
import { keys, swing } from './keys';
import { EffectBuilder } from './stage';

const LEAF = '#7cc277';

const leaf = (x: number, y: number, turn: number, size: number): string =>
  group(
    path('M0 0Q-20 -16 0 -44Q20 -16 0 0Z', verticalGradient(lighter(LEAF, 0.4), LEAF), stroke(darker(LEAF, 0.25), 2)),
    {
      x,
      y,
      turn,
      scale: size,
    },
  );

/** Growth stages of a plant, by animation name. `height` is the height of the drawing, in pixels from the ground up. */
const PLANTS = {
  shuya: { height: 70, body: line('M0 0V-22', '#6aa860', 6) + leaf(0, -18, -42, 0.8) + leaf(0, -18, 42, 0.8) },
  shumiao: {
    height: 120,
    body:
      line('M0 0Q-4 -50 0 -84', '#8a6a4c', 8) +
      [-70, 66, -46, 44, 0].map((turn, i) => leaf(0, -34 - i * 13, turn, 0.95)).join(''),
  },
  dashu: { height: 180, body: tree(0, 0, 1.22, LEAF) },
} as const;
const WIDTH = 190;

const puff = circle(0, 0, 26, radialGradient('#fff6e6e0', '#f3dcc090@60', '#f3dcc000'));
const sickle =
  line('M10 60L-6 8', '#a5714f', 11) +
  path('M-12 10Q-66 -26 -30 -66Q-40 -24 4 -4Z', verticalGradient('#ffffff', '#b9c6d6'), stroke('#7f8ca0', 3));

/** Creates the effect for a farm plot: growing plants, and the sickle and dust of the harvest. */
export function farmPlantsEffect(): EffectBuilder {
  const stage = new EffectBuilder()
    .picture('sickle', sickle, 150, 150)
    .picture('dust', puff, 56)
    .put('sickle', 'sickle', { color: clear });
  const names = Object.keys(PLANTS) as (keyof typeof PLANTS)[];
  for (const name of names) {
    const { body, height } = PLANTS[name];
    stage
      .picture(name, group(body, { y: height / 2 - 6 }), WIDTH, height)
      .put(`${name} root`, null)
      .put(name, name, { y: 6 - height / 2, parent: `${name} root`, color: clear });
    stage
      .motion(name)
      .bone(`${name} root`, 'rotate', swing(3.2, 1, { angle: 2.4 }))
      .color(name, [[0, opaque]]);
  }
  stage
    .motion('futou')
    .bone(
      'sickle',
      'rotate',
      keys([
        [0, { angle: -50 }],
        [0.5, { angle: 46 }],
        [0.8, { angle: 30 }],
      ]),
    )
    .color('sickle', [
      [0, opaque],
      [0.6, opaque],
      [0.8, clear],
    ]);
  scatter(stage, 'yanwu', { picture: 'dust', count: 9, reach: 90, length: 1 });
  return stage;
}

export function farmPlotUnlockEffect(): EffectBuilder {
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture('wave', lightRing, 150)
    .picture('spark', fourPointedStar(16), 40, 40, 1.2);
  burst(stage, 'jiesuo_1', 'wave', 'wave', 0.3, 1.8, 0.8);
  scatter(stage, 'jiesuo_1', { picture: 'spark', count: 12, reach: 130, length: 1 });
  burst(stage, 'jiesuo_2(add)', 'flash', 'flash', 0.4, 1.4, 0.7);
  return stage;
}
