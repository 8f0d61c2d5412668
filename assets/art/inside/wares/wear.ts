import { iconArt } from '../../icons';
import { blossom } from '../../ornaments';
import {
  brass,
  gold,
  shadedCircle,
  shadedEllipse,
  shadedLine,
  shadedPath,
  shadedRect,
  shine,
  wood,
} from '../../solids';
import { drawEach, ellipse, group, lighter, line, stroke, verticalGradient } from '../../svg';
import { flower, iconWare, type Ware } from './parts';

/** Goods in shops: clothes, fabrics and jewellery. */
export const wear = {
  dress: iconWare('dress'),
  skirt: (tint) =>
    shadedPath('M-19 -82H19Q28 -40 46 -12Q36 -2 23 -10Q12 0 0 -9Q-12 0 -23 -10Q-36 -2 -46 -12Q-28 -40 -19 -82Z', tint) +
    line('M-9 -72Q-12 -40 -23 -14M0 -72V-14M9 -72Q12 -40 23 -14', '#ffffff80', 3) +
    shadedRect(-21, -90, 42, 13, 5, lighter(tint, 0.4)) +
    drawEach([-30, -10, 10, 30], (x) => blossom(x, -24, 6, '#fff6e4', gold)),
  cloak: (tint) =>
    shadedPath('M-20 -78Q-40 -50 -42 -4Q0 6 42 -4Q40 -50 20 -78Q0 -66 -20 -78Z', tint) +
    line('M0 -70V-2M-18 -56Q-26 -30 -24 -4M18 -56Q26 -30 24 -4', '#4a274050', 3) +
    shadedPath('M-26 -76Q-24 -94 0 -94Q24 -94 26 -76Q18 -60 0 -62Q-18 -60 -26 -76Z', '#fff6e8') +
    shadedCircle(0, -62, 6, gold),
  hat: (tint) =>
    shadedLine('M0 -6V-44', wood, 7) +
    shadedRect(-20, -8, 40, 8, 4, wood) +
    shadedEllipse(0, -48, 46, 14, '#f8d48e') +
    shadedPath('M-25 -50Q-27 -88 0 -88Q27 -88 25 -50Q0 -41 -25 -50Z', '#f8d48e') +
    shadedLine('M-25 -55Q0 -46 25 -55', tint, 7) +
    flower(20, -56, 12, '#fff0f2'),
  shoes: iconWare('shoes'),
  bag: iconWare('bag', '#f5b04c'),
  folded: (tint) =>
    shadedRect(-42, -22, 84, 22, 10, '#8fc9ea') +
    shadedRect(-40, -43, 80, 22, 10, '#ffe2ae') +
    shadedRect(-42, -64, 84, 22, 10, tint) +
    flower(0, -53, 9, '#fff0f2'),
  bolts: (tint) =>
    drawEach([tint, '#f5c04c', '#6fb8dc'], (dye, i) =>
      group(
        shadedRect(-14, -78 + (i % 2) * 8, 28, 78 - (i % 2) * 8, 9, dye) +
          drawEach([0.34, 0.66], (share) => blossom(0, -76 * share, 7, lighter(dye, 0.62), dye)),
        { x: (i - 1) * 30 },
      ),
    ),
  spool: iconWare('spool'),
  necklace: (tint) =>
    shadedPath('M-13 -92H13Q13 -66 34 -56Q46 -32 36 0H-36Q-46 -32 -34 -56Q-13 -66 -13 -92Z', tint) +
    line('M-19 -66Q-16 -32 0 -26Q16 -32 19 -66', '#a8701c', 7.4) +
    line('M-19 -66Q-16 -32 0 -26Q16 -32 19 -66', '#ffd870', 4) +
    shadedPath('M0 -34L11 -22L0 -6L-11 -22Z', '#62c0f0', 30),
  ring: (tint) =>
    shadedPath('M-34 -34L-28 -72H28L34 -34Z', lighter(tint, 0.35)) +
    group(iconArt('ring').body, { x: -31, y: -82, scale: 0.62 }) +
    shadedRect(-38, -32, 76, 32, 7, tint) +
    shadedRect(-7, -24, 14, 12, 3, gold),
  glass: (tint) =>
    shadedLine('M0 -4V-30', brass, 7) +
    shadedRect(-24, -9, 48, 9, 4, brass) +
    shadedEllipse(0, -60, 32, 36, brass) +
    ellipse(0, -60, 23, 27, verticalGradient('#f2fcff', '#9fd8f0'), stroke('#a8701c', 2)) +
    shine('M-11 -56L3 -76M-2 -48L11 -67', 4.4) +
    flower(0, -95, 10, tint),
} satisfies Record<string, Ware>;
