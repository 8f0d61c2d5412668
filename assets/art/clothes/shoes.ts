import { feet, legs } from '../body';
import { limb, sleeve } from '../curves';
import type { Chosen } from '../family';
import type { Layers } from '../figure';
import { blossom } from '../ornaments';
import { circle, darker, fade, group, lighter, line, path, rect, stroke, vertical } from '../svg';
import type { Cloth } from '../wardrobe';
import { bow, marks, seam, within } from './cloth';

/** One shoe from the front: the ankle is at 0, 0, the sole at y 44. From the left side around the toe to the right. */
const toes = {
  round: 'C-13 8 -19 20 -17 34Q0 46 17 34C19 20 13 8',
  pointed: 'C-12 10 -15 24 -9 38Q0 47 9 38C15 24 12 10',
  square: 'C-13 8 -18 22 -18 36Q0 43 18 36C18 22 13 8',
} as const;
/** How far the opening reaches down the foot; below 0 the share of her leg that a shaft covers. */
const shafts = { low: 10, pump: 19, tied: 5, ankle: -0.15, high: -0.47 } as const;

/** Flat, with a heel that shows under the toes, and thick all around. */
const soles = [
  'M-17 33Q0 46 17 33V38Q0 48 -17 38Z',
  'M-9 36Q0 45 9 36L6 48H-6Z',
  'M-18 31Q0 45 18 31V42Q0 53 -18 42Z',
] as const;

type Finish = (cloth: Cloth) => string;
const finishes = {
  strap: ({ dyes: [main, , , accent] }) =>
    line('M-12 7Q0 13 12 7', darker(main, 0.24), 7) + line('M-12 7Q0 13 12 7', main, 4.6) + circle(11, 8, 3, accent),
  flower: ({ dyes: [, , trim, accent] }) => blossom(0, 27, 10, accent, trim),
  laces: ({ dyes: [, , trim] }) =>
    line('M-6 6L6 12M6 6L-6 12M-6 14L6 20M6 14L-6 20', trim, 2.2) + bow(0, 5, 0.22, trim),
  mark: ({ mark, dyes: [, , trim, accent] }) => marks[mark](0, 27, 8, accent, trim),
  penny: ({ dyes: [main, , trim] }) =>
    path('M-12 18Q0 10 12 18V25Q0 19 -12 25Z', lighter(main, 0.2), seam(main, 1.4)) + line('M-4 19H4', trim, 2.4),
  ribbons: ({ dyes: [, , trim] }) =>
    line('M-12 2L10 -22L-9 -42M12 2L-10 -22L9 -42', trim, 3.4) + bow(0, -46, 0.3, trim),
  bare: () => '',
} as const satisfies Record<string, Finish>;

export const shoeParts = {
  toe: toes,
  shaft: shafts,
  finish: finishes,
  sole: { flat: 0, heel: 1, platform: 2 },
} as const;

export function shoes({ toe, shaft, finish, sole }: Chosen<typeof shoeParts>, cloth: Cloth): Layers {
  const [main, second, trim] = cloth.dyes;
  const tint = vertical(lighter(main, 0.34), `${main}@60`, darker(main, 0.14));
  const opening = shaft > 0 ? `Q10 ${shaft} 0 ${shaft}Q-10 ${shaft} -11 -2` : 'Q0 -8 -11 -2';
  const body = `M-11 -2${toe} 11 -2${opening}Z`;
  const one =
    path(soles[sole], sole === 2 ? trim : darker(second, 0.35), seam(second, 1.2)) +
    path(body, tint, seam(main, 2)) +
    within(body, line('M-12 12Q-13 26 -6 34', fade('#ffffff', 0.6), 3.2)) +
    finish(cloth);
  // Seen when nobody is in it, and behind her heel.
  const back = path('M-11 -2Q0 -12 11 -2L12 24H-12Z', vertical(darker(trim, 0.2), lighter(trim, 0.2)), seam(main, 2));
  const boots = legs.map((leg) => {
    if (shaft >= 0) return '';
    const joints = sleeve([...leg].reverse(), -shaft, (way) => 5 + way * 3);
    const [x, y, r] = joints.at(-1)!;
    return (
      path(limb(joints), tint, seam(main, 2)) +
      line(
        joints.slice(1, -1).reduce((d, [jx, jy, half], n) => `${d}${n ? 'L' : 'M'}${jx - half * 0.45} ${jy}`, ''),
        fade('#ffffff', 0.45),
        4,
      ) +
      rect(x - r - 1, y - 5, r * 2 + 2, 12, 5, trim, seam(trim, 1.4))
    );
  });
  const pair = feet.map((foot) => group(one, foot)).join('');
  if (shaft > 0) return { behind: feet.map((foot) => group(back, foot)).join(''), shoes: pair };
  // Trousers are tucked into high boots, and fall over short ones.
  return shaft === shafts.high ? { shoes: pair + boots.join('') } : { legwear: boots.join(''), shoes: pair };
}

export const sockParts = {
  top: { ankle: 0.16, calf: 0.3, knee: 0.52 },
  pattern: {
    plain: () => '',
    stripes: ({ dyes: [, second] }) =>
      Array.from({ length: 18 }, (_, i) => line(`M-70 ${440 + i * 15}H70`, second, 6)).join(''),
    mark: ({ mark, dyes: [, second, , accent] }) =>
      legs
        .map((leg) =>
          [0, 1, 2, 3].map((i) => marks[mark](leg[4]![0] + (i % 2 ? 7 : -6), 520 + i * 34, 8, second, accent)).join(''),
        )
        .join(''),
  } as const satisfies Record<string, Finish>,
} as const;

export function socks({ top, pattern }: Chosen<typeof sockParts>, cloth: Cloth): Layers {
  const [main, second] = cloth.dyes;
  const drawn = legs.map((leg) => {
    const joints = sleeve([...leg].reverse(), top, () => 2);
    const [x, y, r] = joints.at(-1)!;
    const shape = limb(joints);
    return (
      path(shape, vertical(lighter(main, 0.3), main), stroke(darker(main, 0.2), 1.6)) +
      within(shape, pattern(cloth)) +
      rect(x - r - 1, y - 4, r * 2 + 2, 10, 4, second, seam(second, 1.2))
    );
  });
  return { legwear: drawn.join('') };
}
