import { type IconName, iconArt } from '#assets/art/icons';
import { circle, group, path, radialGradient, rect, seededRandom, stroke, verticalGradient } from '#assets/art/svg';
import { keys, settle } from './keys';
import type { EffectBuilder } from './stage';

export const glow = circle(0, 0, 150, radialGradient('#fff6d2f0', '#ffe9a890@40', '#ffdf9000'));
export const flash = circle(0, 0, 100, radialGradient('#ffffff', '#fff6c8c0@30', '#ffe9a000'));
export const lightRing =
  circle(0, 0, 62, 'none', stroke('#fff3c4', 9)) + circle(0, 0, 62, 'none', stroke('#ffffff', 3.5));

export const rays = Array.from({ length: 14 }, (_, i) => {
  const spread = i % 2 ? 17 : 33;
  return group(path(`M0 0L${-spread} -290L${spread} -290Z`, verticalGradient('#fff0b800', '#ffe28ac8')), {
    turn: (i * 360) / 14,
  });
}).join('');

export const fourPointedStar = (size: number, tint = '#fffdf0', rim = '#f7b83e'): string =>
  path(
    `M0 ${-size}Q${size * 0.14} ${-size * 0.14} ${size} 0Q${size * 0.14} ${size * 0.14} 0 ${size}Q${-size * 0.14} ${size * 0.14} ${-size} 0Q${-size * 0.14} ${-size * 0.14} 0 ${-size}Z`,
    tint,
    stroke(rim, size * 0.07),
  );

export const petal = path(
  'M0 12C-12 4 -11 -10 -3 -12L0 -8L3 -12C11 -10 12 4 0 12Z',
  verticalGradient('#ffc9d4', '#f78aa4'),
);
export const confettiStrip = rect(-4, -9, 8, 18, 2, '#ffffff');
export const icon = (name: IconName, size: number): string =>
  group(iconArt(name).body, { x: -size / 2, y: -size / 2, scale: size / 100 });

export const clear = 'ffffff00';
/** Tint that shows a picture in its own colours, fully visible. The tint `clear` hides the picture. */
export const opaque = 'ffffffff';
export const confettiColors = ['f47a78ff', 'fbb437ff', '5cc48cff', '62b6eaff', 'a98be6ff', 'ffa9bcff'];

export const toRadians = (degrees: number): number => (degrees * Math.PI) / 180;

/** Adds pictures that fly outwards by `reach` pixels, sink by `fall` pixels and fade. Times are in seconds. */
export function scatter(
  stage: EffectBuilder,
  animation: string,
  {
    picture,
    count,
    reach,
    length,
    from = 0,
    fall = 0,
    seed = picture,
    colors,
  }: {
    picture: string;
    count: number;
    reach: number;
    length: number;
    from?: number;
    fall?: number;
    seed?: string;
    colors?: readonly string[];
  },
): void {
  const roll = seededRandom(`${animation} ${seed}`);
  const motion = stage.motion(animation);
  for (let i = 0; i < count; i++) {
    const name = `${animation} ${seed} ${i}`;
    const angle = toRadians((i * 360) / count + roll.between(-10, 10) - 90);
    const way = reach * roll.between(0.7, 1.08);
    const start = from + roll.between(0, length * 0.12);
    const [x, y] = [Math.cos(angle) * way, -Math.sin(angle) * way];
    const color = colors?.[i % colors.length] ?? opaque;
    stage.put(name, picture, { color: clear });
    motion
      .bone(name, 'translate', [
        ...keys([[start, { x: x * 0.12, y: y * 0.12 }]], settle),
        ...keys([[start + length * 0.6, { x, y }]]),
        ...keys([[start + length, { x: x * 1.06, y: y - fall }]]),
      ])
      .bone(
        name,
        'rotate',
        keys([
          [start, { angle: roll.between(-60, 60) }],
          [start + length, { angle: roll.between(-170, 170) }],
        ]),
      )
      .bone(
        name,
        'scale',
        keys([
          [start, { x: 0.2, y: 0.2 }],
          [start + length * 0.3, { x: 1, y: 1 }],
          [start + length, { x: 0.35, y: 0.35 }],
        ]),
      )
      .color(name, [
        [0, clear],
        [start, clear],
        [start + length * 0.08, color],
        [start + length * 0.55, color],
        [start + length, clear],
      ]);
  }
}

/** Adds a picture that grows from scale `from` to scale `to` within `length` seconds and fades. */
export function burst(
  stage: EffectBuilder,
  animation: string,
  name: string,
  picture: string,
  from: number,
  to: number,
  length: number,
  start = 0,
): void {
  stage.put(name, picture, { color: clear });
  stage
    .motion(animation)
    .bone(
      name,
      'scale',
      keys(
        [
          [start, { x: from, y: from }],
          [start + length, { x: to, y: to }],
        ],
        settle,
      ),
    )
    .color(name, [
      [0, clear],
      [start, clear],
      [start + length * 0.08, opaque],
      [start + length * 0.4, opaque],
      [start + length, clear],
    ]);
}

/** Scale keyframes for a picture that pops up slightly too large and then settles. `start` is in seconds. */
export const pop = (start: number, size = 1) =>
  keys([
    [0, { x: 0, y: 0 }],
    [start, { x: 0, y: 0 }],
    [start + 0.16, { x: size * 1.16, y: size * 1.16 }],
    [start + 0.28, { x: size * 0.95, y: size * 0.95 }],
    [start + 0.38, { x: size, y: size }],
  ]);
