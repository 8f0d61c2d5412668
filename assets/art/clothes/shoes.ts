import { footPlacements, legs } from '../body';
import { limbOutline, sleeveJoints } from '../curves';
import type { ChosenParts } from '../family';
import type { LayerDrawings } from '../figure';
import { blossom } from '../ornaments';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Cloth } from '../wardrobe';
import { clipToOutline, clothMotifs, ribbonBow, seamStroke } from './cloth';

/** Front view of shoes: path commands from the left of the ankle around the toes to its right. The ankle is at 0, 0. */
const toes = {
  round: 'C-13 8 -18.4 18 -17.6 31C-17 41 -9 45 0 45C9 45 17 41 17.6 31C18.4 18 13 8',
  pointed: 'C-11.6 9 -15.4 19 -13.4 31C-11.4 42 -4 50 0 50C4 50 11.4 42 13.4 31C15.4 19 11.6 9',
  square: 'C-13 8 -18.6 18 -18.4 30L-17.6 40Q-16 45.6 -10 45.6H10Q16 45.6 17.6 40L18.4 30C18.6 18 13 8',
} as const;
/** Shoe heights. Low shoes: pixels from the ankle down to the opening. Boots: covered share of the leg, negative. */
const shafts = { low: 16, pump: 25, tied: 7, ankle: -0.15, high: -0.47 } as const;

/** Thickness of the sole below the toes. */
const soles = { flat: 2.4, heel: 1.4, platform: 8 } as const;

/** Draws the decoration of a shoe or sock. `turn` is the rotation of the foot in degrees. */
type Finish = (cloth: Cloth, turn: number) => string;
const finishes = {
  strap: ({ dyes: [main, , , accent] }) =>
    line('M-12 7Q0 13 12 7', darker(main, 0.24), 7) + line('M-12 7Q0 13 12 7', main, 4.6) + circle(11, 8, 3, accent),
  flower: ({ dyes: [, , trim, accent] }) => blossom(0, 31, 9, accent, trim),
  laces: ({ dyes: [, , trim] }) =>
    line('M-6 6L6 12M6 6L-6 12M-6 14L6 20M6 14L-6 20', trim, 2.2) + ribbonBow(0, 5, 0.22, trim),
  mark: ({ mark, dyes: [, , trim, accent] }) => clothMotifs[mark](0, 32, 8, accent, trim),
  penny: ({ dyes: [main, , trim] }) =>
    path('M-12 18Q0 10 12 18V25Q0 19 -12 25Z', lighter(main, 0.2), seamStroke(main, 1.4)) + line('M-4 19H4', trim, 2.4),
  /** Ribbons laced around the leg. Rotated back by the foot's `turn`, because the leg is upright. */
  ribbons: ({ dyes: [, , trim] }, turn) =>
    group(line('M-11 3L10 -20L-9 -42M11 3L-9 -20L11 -42', trim, 3.2) + ribbonBow(2, -46, 0.3, trim), {
      turn: 3 - turn,
    }),
  bare: () => '',
} as const satisfies Record<string, Finish>;

export const shoeParts = {
  toe: toes,
  shaft: shafts,
  finish: finishes,
  sole: soles,
} as const;

export function shoes({ toe, shaft, finish, sole }: ChosenParts<typeof shoeParts>, cloth: Cloth): LayerDrawings {
  const [main, second, trim] = cloth.dyes;
  const tint = verticalGradient(lighter(main, 0.34), `${main}@60`, darker(main, 0.14));
  const opening = shaft > 0 ? `Q10 ${shaft} 0 ${shaft}Q-10 ${shaft} -11 -2` : 'Q0 -8 -11 -2';
  const body = `M-11 -2${toe} 11 -2${opening}Z`;
  const under = sole === soles.platform ? trim : darker(second, 0.35);
  const one =
    group(path(body, under, seamStroke(second, 1.4)), { y: sole }) +
    path(body, tint, seamStroke(main, 2)) +
    (shaft > 0 ? line(`M11 -2${opening}`, lighter(trim, 0.2), 1.6) : '') +
    clipToOutline(
      body,
      line('M-12.6 12Q-14 26 -8 36', withAlpha('#ffffff', 0.6), 3.4) + ellipse(4, 40, 6, 2, '#ffffff50'),
    );
  const heel = path('M-4 6H5L3 36H-1Z', verticalGradient(main, under), seamStroke(second, 1.4));
  // Back of the shoe: visible in icons, and behind the heel of the foot.
  const back = path(
    'M-11 -2Q0 -12 11 -2L12 24H-12Z',
    verticalGradient(darker(trim, 0.2), lighter(trim, 0.2)),
    seamStroke(main, 2),
  );
  const boots = legs.map((leg) => {
    if (shaft >= 0) return '';
    const joints = sleeveJoints([...leg].reverse(), -shaft, (way) => 5 + way * 3);
    const [x, y, r] = joints.at(-1)!;
    return (
      path(limbOutline(joints), tint, seamStroke(main, 2)) +
      line(
        joints.slice(1, -1).reduce((d, [jx, jy, half], n) => `${d}${n ? 'L' : 'M'}${jx - half * 0.45} ${jy}`, ''),
        withAlpha('#ffffff', 0.45),
        4,
      ) +
      rect(x - r - 1, y - 5, r * 2 + 2, 12, 5, trim, seamStroke(trim, 1.4))
    );
  });
  const heels =
    sole === soles.heel
      ? footPlacements.map(({ turn, ...foot }) => group(heel, { ...foot, x: foot.x + turn * 0.36 }))
      : [];
  const pair = drawEach(footPlacements, (foot) => group(one + finish(cloth, foot.turn), foot));
  if (shaft > 0)
    return { behind: [...heels, ...footPlacements.map((foot) => group(back, foot))].join(''), shoes: pair };
  // High boots are drawn over trousers, short boots under them.
  return shaft === shafts.high
    ? { behind: heels.join(''), shoes: pair + boots.join('') }
    : { behind: heels.join(''), legwear: boots.join(''), shoes: pair };
}

/** Outline of a foot in a sock, slightly smaller than any shoe. */
const FOOT = 'M-10 -8C-11 6 -15 18 -14.6 28C-14 37 -8 40 0 40C8 40 14 37 14.6 28C15 18 11 6 10 -8Z';

export const sockParts = {
  top: { ankle: 0.16, calf: 0.3, knee: 0.52 },
  pattern: {
    plain: () => '',
    stripes: ({ dyes: [, second] }) => drawMany(18, (i) => line(`M-70 ${440 + i * 15}H70`, second, 6)),
    mark: ({ mark, dyes: [, second, , accent] }) =>
      drawEach(legs, (leg) =>
        drawMany(4, (i) => clothMotifs[mark](leg[4]![0] + (i % 2 ? 7 : -6), 520 + i * 34, 8, second, accent)),
      ),
  } as const satisfies Record<string, Finish>,
} as const;

export function socks({ top, pattern }: ChosenParts<typeof sockParts>, cloth: Cloth): LayerDrawings {
  const [main, second] = cloth.dyes;
  const drawn = legs.map((leg, i) => {
    const joints = sleeveJoints([...leg].reverse(), top, () => 2);
    const [x, y, r] = joints.at(-1)!;
    const shape = limbOutline(joints);
    const foot = group(
      path(FOOT, main, stroke(darker(main, 0.2), 1.6)) + line('M-11 31Q0 25 11 31', second, 3),
      footPlacements[i],
    );
    return (
      foot +
      path(shape, verticalGradient(lighter(main, 0.3), main), stroke(darker(main, 0.2), 1.6)) +
      clipToOutline(shape, pattern(cloth)) +
      rect(x - r - 1, y - 4, r * 2 + 2, 10, 4, second, seamStroke(second, 1.2))
    );
  });
  return { legwear: drawn.join('') };
}
