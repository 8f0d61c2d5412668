import { blurred, circle, path, rect, seededRandom, stroke, verticalGradient } from '#assets/art/svg';
import { burst, clear, flash, fourPointedStar, glow, lightRing, opaque, scatter, toRadians } from './effectParts';
import { keys, pulse, settle } from './keys';
import { EffectBuilder } from './stage';

const GOLD = ['ffd45aff', 'fff3c4ff', 'ffffffff'];

const spark = fourPointedStar(18);
const slash = path('M-190 0Q0 -26 190 0Q0 26 -190 0Z', verticalGradient('#ffffff00', '#ffffff', '#ffffff00'));
const arrow = path('M0 -26L24 4H10V28H-10V4H-24Z', verticalGradient('#ffffff', '#ffffffb0'));

/** Start of a battle: a flash between the two sides. */
export function battleStartEffect(): EffectBuilder {
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture('wave', lightRing, 150, 150, 1.4)
    .picture('slash', slash, 400, 60)
    .picture('spark', spark, 44, 44, 1.2);
  burst(stage, 'play', 'flash', 'flash', 0.5, 4.2, 0.7, 0.3);
  burst(stage, 'play', 'wave', 'wave', 0.4, 4.6, 0.7, 0.32);
  cuts(stage, [-24, 156], 0.26);
  scatter(stage, 'play', { picture: 'spark', count: 20, reach: 330, length: 1, from: 0.34, colors: GOLD });
  return stage;
}

/**
 * Adds streaks of light that flash through the middle of an effect. `turns` are their angles in degrees, and `start` is
 * in seconds.
 */
function cuts(stage: EffectBuilder, turns: readonly number[], start: number): void {
  for (const [i, turn] of turns.entries()) {
    const name = `cut ${i}`;
    const from = start + i * 0.07;
    const [x, y] = [Math.cos(toRadians(turn)) * 260, Math.sin(toRadians(turn)) * 260];
    stage.put(name, 'slash', { turn, color: clear });
    stage
      .motion('play')
      .bone(
        name,
        'translate',
        keys(
          [
            [from, { x: -x, y }],
            [from + 0.22, { x, y: -y }],
          ],
          settle,
        ),
      )
      .color(name, [
        [0, clear],
        [from, clear],
        [from + 0.04, opaque],
        [from + 0.16, opaque],
        [from + 0.3, clear],
      ]);
  }
}

export function attackEffect(): EffectBuilder {
  const stage = new EffectBuilder()
    .picture('flash', flash, 204)
    .picture('wave', lightRing, 150, 150, 1.2)
    .picture('slash', slash, 400, 60)
    .picture('spark', spark, 44, 44, 1.2);
  cuts(stage, [-38, 28], 0.05);
  burst(stage, 'play', 'flash', 'flash', 0.3, 2.4, 0.45, 0.2);
  burst(stage, 'play', 'wave', 'wave', 0.3, 2.6, 0.5, 0.22);
  scatter(stage, 'play', { picture: 'spark', count: 14, reach: 210, length: 0.7, from: 0.2, colors: GOLD });
  return stage;
}

/** Glowing outline of the active card in a battle. Cards are 165 x 325 pixels. */
export function activeCardEffect(): EffectBuilder {
  const length = 1.6;
  const rim = (width: number, more: string): string =>
    rect(-84, -164, 168, 328, 22, 'none', `${stroke('#ffe08a', width)} ${more}`);
  const stage = new EffectBuilder()
    .picture('rim', rim(16, blurred(6)) + rim(5, ''), 230, 390)
    .picture('spark', spark, 44, 44, 1.2)
    .put('rim', 'rim');
  const motion = stage
    .motion('xunhuan')
    .bone('rim', 'scale', pulse(length, 1, { x: 0.025, y: 0.014 }))
    .color('rim', [
      [0, opaque],
      [length / 2, 'ffffff90'],
      [length, opaque],
    ]);
  for (const [i, [x, y]] of [
    [-82, -120],
    [82, -40],
    [-80, 60],
    [84, 130],
    [0, -164],
  ].entries()) {
    const name = `spark ${i}`;
    stage.put(name, 'spark', { x, y, scale: 0.8 });
    motion.bone(name, 'scale', pulse(length, 1, { x: 0.95, y: 0.95 }, i / 5));
  }
  return stage;
}

/**
 * Returns a function that creates an effect for a partner's card in a battle: arrows and sparks that move up (`way` 1)
 * or down (-1).
 */
const arrowEffect = (colors: readonly string[], way: 1 | -1) => (): EffectBuilder => {
  const stage = new EffectBuilder()
    .picture('glow', glow, 304)
    .picture('ring', circle(0, 0, 62, 'none', stroke('#ffffff', 8)), 150, 150, 1.2)
    .picture('arrow', arrow, 60, 64, 1.4)
    .picture('spark', fourPointedStar(13, '#ffffff', '#ffffff'), 34, 34, 1.3);
  const roll = seededRandom(`change ${way}`);
  const motion = stage.motion('play');
  burst(stage, 'play', 'glow', 'glow', 0.4, 1.2, 0.9);
  burst(stage, 'play', 'ring', 'ring', 0.3, 1.7, 0.6);
  for (let i = 0; i < 12; i++) {
    const name = `mark ${i}`;
    const start = (i % 6) * 0.09;
    const x = roll.between(-74, 74);
    const color = colors[i % colors.length]!;
    const end = start + 0.8;
    stage.put(name, i % 3 ? 'arrow' : 'spark', {
      x,
      turn: way > 0 ? 0 : 180,
      scale: roll.between(0.7, 1.2),
      color: clear,
    });
    motion
      .bone(
        name,
        'translate',
        keys([
          [start, { y: -140 * way }],
          [end, { y: 150 * way }],
        ]),
      )
      .color(name, [
        [0, clear],
        [start, clear],
        [start + 0.15, color],
        [end - 0.25, color],
        [end, clear],
      ]);
  }
  return stage;
};

export const buffEffect = arrowEffect(['ffd45aff', '8ff0a8ff', 'fff3c4ff'], 1);
export const debuffEffect = arrowEffect(['b08cf5ff', '7f8ce8ff', 'd9c8ffff'], -1);
