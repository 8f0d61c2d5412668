import { blossom } from '#assets/art/ornaments';
import { circle, ellipse, group, path, radialGradient, rect, seededRandom, verticalGradient } from '#assets/art/svg';
import { petal } from './effectParts';
import { swing } from './keys';
import { EffectBuilder } from './stage';

/** Half the width and half the height of the area in which objects fall, in pixels. Larger than any screen. */
const [ASIDE, REACH] = [420, 900];

interface Weather {
  readonly drawing: string;
  readonly size: readonly [width: number, height: number];
  readonly count: number;
  /** Seconds in which an object crosses the screen. */
  readonly time: number;
  /** Sideways movement of an object while it crosses the screen, in pixels. */
  readonly drift: number;
  /** `slant` is a constant rotation, and `spin` how far an object swings to both sides. Both are in degrees. */
  readonly slant?: number;
  readonly spin?: number;
  readonly rises?: true;
}

export const weathers: Readonly<Record<string, Weather>> = {
  rain: {
    drawing: rect(-1.6, -46, 3.2, 92, 1.6, verticalGradient('#ffffff00', '#e6f0ffb0')),
    size: [8, 96],
    count: 70,
    time: 0.9,
    drift: -170,
    slant: 5.5,
  },
  petals: { drawing: group(petal, { scale: 1.1 }), size: [40, 40], count: 26, time: 9, drift: 240, spin: 150 },
  snow: {
    drawing: circle(0, 0, 11, radialGradient('#ffffff', '#ffffffd0@50', '#ffffff00')),
    size: [24, 24],
    count: 46,
    time: 10,
    drift: 90,
    spin: 40,
  },
  sparks: {
    drawing: circle(0, 0, 15, radialGradient('#fff6d0', '#ffc85ac0@34', '#ff9a3a00')),
    size: [32, 32],
    count: 34,
    time: 8,
    drift: 110,
    rises: true,
  },
  lanterns: {
    drawing:
      circle(0, 0, 70, radialGradient('#ffd98a90', '#ffb05a00')) +
      path('M-22 -30Q0 -44 22 -30L17 26H-17Z', verticalGradient('#ffd98a', '#f9823e', '#ffe6a0')) +
      ellipse(0, 26, 17, 5, '#fff6cc') +
      blossom(0, -4, 11, '#fff3d0b0'),
    size: [144, 144],
    count: 13,
    time: 22,
    drift: 120,
    rises: true,
    spin: 7,
  },
};

/** Creates a weather effect: objects such as raindrops that fall or rise through a scene again and again. */
export function fallingEffect(kind: string, weather: Weather): EffectBuilder {
  const { drawing, size, count, time, drift, slant = 0, spin = 0, rises } = weather;
  const stage = new EffectBuilder().picture('thing', drawing, ...size, 1.4);
  const motion = stage.motion('play');
  const roll = seededRandom(`falling ${kind}`);
  for (let i = 0; i < count; i++) {
    const name = `thing ${i}`;
    const at = (i + roll.between(0, 0.8)) / count;
    const way = (share: number) => ({ x: drift * share, y: (rises ? 2 : -2) * REACH * share });
    const again = time * (1 - at);
    stage.put(name, 'thing', {
      x: roll.between(-ASIDE - Math.max(0, drift), ASIDE - Math.min(0, drift)),
      y: rises ? REACH : -REACH,
      scale: roll.between(0.5, 1.15),
      turn: slant,
    });
    motion.bone(name, 'translate', [
      { time: 0, ...way(at) },
      { time: again, ...way(1), curve: 'stepped' },
      { time: again + 0.01, ...way(0) },
      { time: time + 0.01, ...way(at) },
    ]);
    if (spin) motion.bone(name, 'rotate', swing(time + 0.01, 2, { angle: spin }, at));
  }
  return stage;
}
