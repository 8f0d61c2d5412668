import { tradeOf } from '#assets/art/projects/goods';
import { circle, group, path, radialGradient, seededRandom, stroke, verticalGradient } from '#assets/art/svg';
import { comicAnimationOf } from '#features/trade/investment/comic';
import { burst, clear, flash, fourPointedStar, opaque, scatter } from './effectParts';
import { keys } from './keys';
import { EffectBuilder } from './stage';

/** Particles that rise or fall over the comic of an investment project, such as bubbles, sparks or steam. */
interface Particles {
  readonly picture: (tint: string) => string;
  readonly count: number;
  /**
   * Movement in pixels. Particles start up to `spread` pixels left or right of the middle, at the height `from`, and
   * move by `way`. Positive values point down.
   */
  readonly spread: number;
  readonly from: number;
  readonly way: number;
  readonly grows: readonly [from: number, to: number];
}

const bubble = (tint: string): string =>
  circle(0, 0, 22, radialGradient('#ffffff30', `${tint}90@70`, '#ffffffd0'), stroke('#ffffff', 2)) +
  circle(-7, -8, 5, '#ffffff');
const spark = (tint: string): string => circle(0, 0, 20, radialGradient('#ffffff', `${tint}@40`, `${tint}00`));
const drop = (tint: string): string =>
  path('M0 -24Q20 6 0 18Q-20 6 0 -24Z', verticalGradient('#ffffff', tint), stroke('#ffffff', 2));
const puff = (): string => circle(0, 0, 26, radialGradient('#ffffffe0', '#ffffff80@60', '#ffffff00'));

const PARTICLES: readonly Particles[] = [
  { picture: bubble, count: 13, spread: 90, from: 0, way: -210, grows: [0.4, 1.3] },
  { picture: spark, count: 16, spread: 60, from: 60, way: -230, grows: [1, 0.3] },
  { picture: drop, count: 6, spread: 4, from: -36, way: 104, grows: [0.7, 1] },
  { picture: puff, count: 12, spread: 90, from: -40, way: -220, grows: [0.7, 2.2] },
  { picture: spark, count: 20, spread: 200, from: 60, way: -150, grows: [0.2, 0.8] },
];

/** Length of each animation in seconds. The game plays it at five times the speed, in 1.2 seconds. */
const LENGTH = 6;
const PAGES = 3;

/** Creates the animations for the comic about an investment: particles, then a flash around the finished product. */
export function investmentEffect(trade: number): EffectBuilder {
  const { picture, count, spread, from, way, grows } = PARTICLES[(trade - 1) % PARTICLES.length]!;
  const stage = new EffectBuilder({ x: -154, y: 30 })
    .picture('stir', picture(tradeOf(trade).liquid), 56, 56, 1.4)
    .picture('flash', flash, 204)
    .picture('spark', group(fourPointedStar(17), {}), 44, 44, 1.4);
  for (let page = 1; page < PAGES; page++) {
    const motion = stage.motion(comicAnimationOf(trade, page, 2));
    const roll = seededRandom(`workshop ${trade} ${page}`);
    for (let i = 0; i < count; i++) {
      const name = `stir ${page} ${i}`;
      const start = (i / count) * LENGTH * 0.6;
      const end = start + LENGTH * 0.4;
      const x = roll.between(-spread, spread);
      stage.put(name, 'stir', { x, y: from, color: clear });
      motion
        .bone(
          name,
          'translate',
          keys(
            [
              [start, {}],
              [end, { x: roll.between(-0.3, 0.3) * spread, y: -way }],
            ],
            {},
          ),
        )
        .bone(
          name,
          'scale',
          keys([
            [start, { x: grows[0], y: grows[0] }],
            [end, { x: grows[1], y: grows[1] }],
          ]),
        )
        .color(name, [
          [0, clear],
          [start, clear],
          [start + 0.3, opaque],
          [end - 0.7, opaque],
          [end, clear],
        ]);
    }
  }
  const last = comicAnimationOf(trade, PAGES, 2);
  burst(stage, last, 'flash', 'flash', 0.6, 3, LENGTH * 0.5);
  scatter(stage, last, { picture: 'spark', count: 18, reach: 230, length: LENGTH * 0.9 });
  return stage;
}
