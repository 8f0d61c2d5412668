import { type ArmAngles, type Arms, closedFingers, hangingArms, palmOf } from '../body';
import type { ChosenParts } from '../family';
import type { LayerDrawings } from '../figure';
import { blossom } from '../ornaments';
import { shadedCircle, shadedPath, shadedRect } from '../solids';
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
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Cloth } from '../wardrobe';
import { clothMotifs, ribbonBow, seamStroke } from './cloth';
import type { Extent } from './garmentExtents';
import { heroineLook } from './heads';

const BAMBOO = '#b98756';

interface Thing {
  /** Draws the object, relative to the centre of the palm. */
  readonly draw: (cloth: Cloth) => string;
  /** Draws what lies behind the body, such as an open umbrella. */
  readonly behind?: (cloth: Cloth) => string;
  readonly hold: ArmAngles;
  /** Rotation of the object's handle, in degrees clockwise. Default: 0, which is upright. */
  readonly handle?: number;
  /** Area that the object covers, relative to the centre of the palm. */
  readonly extent: Extent;
}

const spokes = (count: number, from: number, to: number, draw: (i: number) => string): string =>
  drawMany(count, (i) => group(draw(i), { turn: from + ((to - from) * i) / (count - 1) }));

export const handheldThings = {
  /** Paper lantern in the shape of a rabbit, on a stick. */
  rabbit: {
    hold: { arm: 8, forearm: 52 },
    handle: 78,
    extent: { x: 26, half: 58, top: -22, bottom: 122 },
    draw: ({ dyes: [main, , trim, accent] }) =>
      line('M-8 2L48 -10', BAMBOO, 5) +
      line('M47 -10V18', darker(accent, 0.3), 2) +
      group(
        circle(0, 44, 52, withAlpha('#ffe08a', 0.26)) +
          shadedPath('M-20 24Q-34 -16 -20 -22Q-8 -18 -8 18Z', '#fff6ea', 20) +
          shadedPath('M20 24Q34 -16 20 -22Q8 -18 8 18Z', '#fff6ea', 20) +
          path('M-19 16Q-24 -10 -19 -14Q-13 -8 -13 14ZM19 16Q24 -10 19 -14Q13 -8 13 14Z', lighter(main, 0.4)) +
          shadedCircle(0, 46, 33, '#fff0cf') +
          circle(-11, 42, 3.6, '#5b3437') +
          circle(11, 42, 3.6, '#5b3437') +
          path('M-4 51H4L0 55Z', main) +
          line('M-7 61Q0 66 7 61', '#a5605c', 2) +
          line('M-31 54Q0 78 31 54', trim, 3) +
          line('M0 80V92', accent, 3) +
          path('M-6 90H6L8 116Q0 120 -8 116Z', main, seamStroke(main, 1.4)),
        { x: 48, y: 26, scale: 0.78 },
      ),
  },
  satchel: {
    hold: { arm: -4, forearm: 34 },
    handle: 90,
    extent: { half: 52, top: -22, bottom: 94 },
    draw: ({ dyes: [main, second, trim, accent] }) =>
      line('M-30 30Q-26 -26 0 -8Q26 -26 30 30', darker(main, 0.3), 7) +
      line('M-30 30Q-26 -26 0 -8Q26 -26 30 30', main, 4) +
      shadedRect(-46, 22, 92, 66, 12, main) +
      shadedPath('M-46 32Q-46 22 -36 22H36Q46 22 46 32V50Q0 74 -46 50Z', second, 40) +
      line('M-38 47Q0 68 38 47', trim, 1.8, 'stroke-dasharray="4 4"') +
      shadedRect(-8, 50, 16, 18, 4, accent),
  },
  roundFan: {
    hold: { arm: -6, forearm: 104 },
    extent: { half: 56, top: -120, bottom: 68 },
    draw: ({ dyes: [main, second, trim, accent] }) =>
      line('M0 30V-30', darker(BAMBOO, 0.2), 7) +
      line('M0 30V-30', BAMBOO, 4) +
      circle(0, -66, 46, verticalGradient('#fffaf0', lighter(main, 0.55)), stroke(darker(main, 0.1), 5)) +
      path('M-43 -52Q-26 -80 -10 -60Q8 -92 24 -62Q34 -72 44 -58Q32 -24 0 -22Q-32 -24 -43 -52Z', withAlpha(main, 0.7)) +
      path('M-40 -44Q-16 -60 4 -46Q24 -58 42 -46Q28 -22 0 -22Q-28 -22 -40 -44Z', withAlpha(darker(main, 0.12), 0.85)) +
      circle(18, -88, 8, accent) +
      line('M0 30V38', accent, 2) +
      path('M-4 38H4L6 62Q0 65 -6 62Z', second, seamStroke(second, 1.2)) +
      blossom(0, -22, 8, trim, accent),
  },
  /** Oil-paper umbrella, carried over the shoulder. */
  umbrella: {
    hold: { arm: -10, forearm: 118 },
    handle: -38,
    extent: { x: -108, half: 160, top: -286, bottom: 44 },
    draw: () => line('M18 23L-34 -43', darker(BAMBOO, 0.25), 7) + line('M18 23L-34 -43', BAMBOO, 4),
    behind: ({ dyes: [main, second, trim, accent] }) => {
      const canopy = 'M-166 0Q-150 -96 0 -120Q150 -96 166 0Q124 -18 83 4Q42 -14 0 6Q-42 -14 -83 4Q-124 -18 -166 0Z';
      return group(
        path(canopy, verticalGradient(lighter(main, 0.45), main), seamStroke(main, 2.4)) +
          path('M-83 4Q-60 -70 0 -120Q60 -70 83 4Q42 -14 0 6Q-42 -14 -83 4Z', withAlpha(lighter(second, 0.4), 0.5)) +
          line(
            'M0 -120Q-110 -80 -166 0M0 -120Q-60 -70 -83 4M0 -120V6M0 -120Q60 -70 83 4M0 -120Q110 -80 166 0',
            withAlpha(darker(main, 0.35), 0.55),
            2,
          ) +
          line('M-150 -32Q-124 -44 -90 -24Q-44 -44 0 -22Q44 -44 90 -24Q124 -44 150 -32', trim, 4) +
          blossom(-96, -52, 15, accent, trim) +
          blossom(-70, -38, 10, trim, accent) +
          blossom(104, -50, 13, accent, trim) +
          line('M0 -120V-136', BAMBOO, 7) +
          line('M0 4V132', darker(BAMBOO, 0.25), 6.4),
        { x: -99, y: -127, turn: -38 },
      );
    },
  },
  /** Round parasol with petals, open above the head. */
  parasol: {
    hold: { arm: -14, forearm: 112 },
    extent: { half: 148, top: -262, bottom: 40 },
    draw: () => line('M0 36V-40', darker(BAMBOO, 0.25), 7) + line('M0 36V-40', BAMBOO, 4),
    behind: ({ dyes: [main, second, trim, accent] }) =>
      line('M0 -40V-150', darker(BAMBOO, 0.2), 6) +
      group(
        spokes(
          9,
          -82,
          82,
          (i) =>
            path(
              'M0 0Q-34 -70 -22 -112Q0 -132 22 -112Q34 -70 0 0Z',
              verticalGradient(lighter(i % 2 ? main : second, 0.3), i % 2 ? main : lighter(main, 0.35)),
              seamStroke(main, 1.8),
            ) + blossom(0, -94, 9, accent, trim),
        ),
        { y: -126 },
      ) +
      blossom(0, -128, 20, accent, trim),
  },
  featherFan: {
    hold: { arm: -12, forearm: 122 },
    extent: { half: 104, top: -110, bottom: 16 },
    draw: ({ dyes: [main, second, trim, accent] }) =>
      spokes(
        7,
        -66,
        66,
        (i) =>
          path(
            'M0 0Q-21 -62 -12 -92Q0 -106 12 -92Q21 -62 0 0Z',
            verticalGradient(i % 2 ? second : main, lighter(main, 0.2)),
            seamStroke(main, 1.5),
          ) + clothMotifs.eye(0, -80, 12, i % 2 ? main : second, accent),
      ) +
      spokes(7, -50, 50, () => path('M0 0Q-9 -30 0 -44Q9 -30 0 0Z', trim, seamStroke(trim, 1.2))) +
      shadedCircle(0, 2, 7, accent),
  },
  /** Octagonal handkerchief with a fringe, spinning on a finger. */
  handkerchief: {
    hold: { arm: 2, forearm: 96 },
    extent: { half: 66, top: -104, bottom: 26 },
    draw: ({ dyes: [main, second, trim, accent] }) => {
      const octagon = (r: number): string =>
        `M${drawMany(8, (i) => `${i ? 'L' : ''}${(Math.sin((i + 0.5) * 0.7854) * r).toFixed(1)} ${(Math.cos((i + 0.5) * 0.7854) * r).toFixed(1)}`)}Z`;
      return group(
        drawMany(24, (i) => group(line('M0 -48V-57', accent, 5), { turn: i * 15 })) +
          shadedPath(octagon(54), main) +
          path(octagon(43), 'none', stroke(trim, 3)) +
          drawMany(8, (i) => group(circle(0, -33, 4.4, i % 2 ? second : trim), { turn: i * 45 })) +
          blossom(0, 0, 24, accent, trim) +
          blossom(0, 0, 13, trim, second),
        { y: -40 },
      );
    },
  },
  bouquet: {
    hold: { arm: 4, forearm: 74 },
    extent: { half: 54, top: -82, bottom: 66 },
    draw: ({ dyes: [main, second, trim, accent] }) =>
      path('M-32 -12L-8 58H8L32 -12Z', verticalGradient('#fffaf0', '#f3dcc4'), stroke('#cfa888', 2)) +
      drawEach(
        [
          [-30, -22],
          [30, -22],
          [-17, -44],
          [17, -44],
          [0, -24],
          [0, -58],
          [-38, -44],
          [38, -44],
        ],
        ([x = 0, y = 0], i) =>
          i > 5
            ? shadedPath(`M${x} ${y + 18}Q${x - 14} ${y} ${x} ${y - 16}Q${x + 14} ${y} ${x} ${y + 18}Z`, '#7fc08a', 14)
            : shadedCircle(x, y, 17, i % 2 ? second : main) +
              line(
                `M${x - 7} ${y}Q${x} ${y - 11} ${x + 7} ${y - 1}Q${x + 2} ${y + 8} ${x - 3} ${y + 1}`,
                withAlpha(darker(main, 0.4), 0.6),
                2,
              ),
      ) +
      ribbonBow(0, 22, 0.62, accent) +
      ellipse(0, 60, 8, 3, trim),
  },
} as const satisfies Record<string, Thing>;

/** Handheld objects to choose from, in the same format as the parts of other garments. */
export const handheldParts = { thing: handheldThings as Readonly<Record<keyof typeof handheldThings, Thing>> } as const;

/** Draws a handheld object with the fingers around it. Icons of the object (`hangingArms`) show no fingers. */
export function handheld(
  { thing }: ChosenParts<typeof handheldParts>,
  cloth: Cloth,
  arms: Arms,
  scale = 1,
): LayerDrawings {
  const { x, y } = palmOf(arms[1]!);
  const fingers = arms === hangingArms ? '' : group(closedFingers(heroineLook), { turn: thing.handle });
  return {
    ...(thing.behind && { behind: group(thing.behind(cloth), { x, y }) }),
    hand: group(group(thing.draw(cloth), { scale }) + fingers, { x, y }),
  };
}
