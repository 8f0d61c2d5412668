import { iconArt } from '../icons';
import { word } from '../lettering';
import { blossom, rays } from '../ornaments';
import { cloud, daySky, hills, skyline, tree } from '../scenes/nature';
import { paving } from '../scenes/street';
import { shop } from '../shops';
import { gold, shadedLine, shadedPath } from '../solids';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  ellipse,
  group,
  lighter,
  path,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
} from '../svg';
import { smallPerson } from '../walkers';
import { projectTrades, tradeOf } from './goods';

/** Colours of the five grades (quality levels) of projects, from the lowest to the highest. */
const ORDER_TINTS = ['#67c271', '#59b0d7', '#c98bf0', '#fa9747', '#ed5a58'] as const;
const gradeTint = (order: number): string => ORDER_TINTS[order - 1] ?? ORDER_TINTS[0];

/** Icon of an investment project, 160 x 160: the trade's product, with more decoration for each grade. */
export function projectIcon(trade: number, order: number): Art {
  const tint = gradeTint(order);
  const wreath = drawEach(
    [-1, 1].flatMap((side) => [24, 48, 72, 96, 120].map((turn) => ({ side, angle: (turn * Math.PI) / 180 }))),
    ({ side, angle }, i) =>
      blossom(
        80 + side * Math.sin(angle) * 66,
        80 - Math.cos(angle) * 66,
        11,
        i % 2 ? '#fff0f2' : '#f9a5b6',
        '#ffd98c',
      ),
  );
  return art(
    160,
    160,
    circle(80, 80, 76, radialGradient('#fffdf4', lighter(tint, 0.62))) +
      (order > 2 ? rays(12, 9, 74, lighter(tint, 0.72), { x: 80, y: 80 }) : '') +
      (order > 3 ? circle(80, 80, 71, 'none', stroke(gold, 5)) : '') +
      ellipse(80, 132, 46, 9, '#4a274030') +
      (order > 1 ? shadedPath('M30 128Q80 112 130 128L122 144Q80 130 38 144Z', tint) : '') +
      group(tradeOf(trade).piece, { x: 80, y: 130, scale: 0.84 }) +
      (order > 2 ? wreath : '') +
      (order > 4 ? group(iconArt('crown').body, { x: 50, y: -3, scale: 0.6 }) : ''),
  );
}

const WORDS = ['凡品', '普品', '良品', '优品', '卓品'];

/** Label with the name of a project's grade, on a ribbon in the grade's colour, 170 x 64. */
export function gradeLabel(order: number): Art {
  const tint = gradeTint(order);
  const letters = word(WORDS[order - 1] ?? '', tint);
  return art(
    170,
    64,
    path('M2 16H44V58H2L16 37Z', darker(tint, 0.25)) +
      path('M168 16H126V58H168L154 37Z', darker(tint, 0.25)) +
      rect(22, 4, 126, 48, 12, verticalGradient(lighter(tint, 0.35), tint), stroke('#fffaee', 3)) +
      group(letters.body, { x: 85 - letters.width * 0.24, y: 5, scale: 0.48 }),
  );
}

/** Small ribbon in the colour of a project's grade, 70 x 40. Shown beside the project's name. */
export const gradeRibbon = (order: number): Art => {
  const tint = gradeTint(order);
  return art(
    70,
    40,
    shadedLine('M6 20H50', tint, 6) + blossom(50, 20, 15, lighter(tint, 0.45), '#ffe08a') + circle(10, 20, 6, tint),
  );
};

/** Badge that shows whether a project's owner is a friend or a member of the player's guild, 64 x 64. */
export const relationMark = (isFriend: boolean): Art =>
  art(
    64,
    64,
    circle(
      32,
      32,
      29,
      verticalGradient(isFriend ? '#ffd9a8' : '#c9f0dc', isFriend ? '#f2a05a' : '#5cc49a'),
      stroke('#fffaee', 3),
    ) + group(iconArt(isFriend ? 'heart' : 'guild').body, { x: 10, y: 10, scale: 0.44 }),
  );

/** Tag on the bonus for a joint market listing with a friend (`isFriend`) or a member of the player's guild. */
export function bonusTag(isFriend: boolean): Art {
  const tint = isFriend ? '#f2924a' : '#43b98a';
  const letters = word(isFriend ? '好友' : '会员', tint);
  return art(
    72,
    36,
    rect(2, 2, 68, 30, 10, verticalGradient(lighter(tint, 0.3), tint), stroke('#fffaee', 2.5)) +
      group(letters.body, { x: 36 - letters.width * 0.15, y: 2, scale: 0.3 }),
  );
}

/** Street with five workshops, shown above the list of investment projects. The view crops its top and bottom. */
export const workshopStreet = (): Art => {
  const houses = ['perfumery', 'jeweller', 'florist', 'teahouse', 'emporium'] as const;
  const kerb = 440;
  return art(
    694,
    720,
    group(daySky(750), { y: -60 }) +
      cloud(120, 130, 1.1) +
      cloud(560, 84, 0.9) +
      cloud(360, 210, 0.6) +
      group(skyline(750, kerb, '#e9c9d4', 'behind the trades'), { opacity: 0.7 }) +
      hills(750, kerb, 130, '#b9dccb', 'trades') +
      drawEach([20, 160, 296, 432, 566, 690], (x, i) =>
        tree(x, kerb + 4, 0.9, i % 2 ? '#8fcb98' : '#7dbf8c', '#f9b3c2'),
      ) +
      paving(kerb, 280, 694) +
      drawEach(houses, (name, i) => group(shop(name).body, { x: i * 136 - 8, y: 266, scale: 0.44 })) +
      drawEach(projectTrades, ({ piece }, i) => group(piece, { x: 104 + i * 136, y: 474, scale: 0.5 })) +
      drawEach(['porter', 'clerk', 'tailor', 'cook', 'sailor', 'friend'], (who, i) =>
        group(smallPerson(who), { x: 70 + i * 112, y: 610 + (i % 2) * 46, scale: 0.66, flip: i % 2 === 1 }),
      ),
  );
};
