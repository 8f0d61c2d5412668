import {
  coral,
  cream,
  darkLine,
  gold,
  icon,
  lilac,
  mint,
  outlineStroke,
  petals,
  rosePink,
  shadedCircle,
  shadedLine,
  shadedPath,
  shadedRect,
  shine,
  skyBlue,
  steel,
  wood,
} from '../solids';
import { circle, darker, drawEach, drawMany, group, lighter, line, path, stroke, verticalGradient } from '../svg';

/** Icons of clothes, jewellery and sewing tools, such as `dress`, `ring` and `scissors`. */
export const wardrobe = {
  dress: icon(
    rosePink,
    (t) =>
      shadedPath(
        'M36 10L42 20Q50 26 58 20L64 10L72 16L64 42Q88 66 90 84Q70 94 50 92Q30 94 10 84Q12 66 36 42L28 16Z',
        t,
      ) +
      line('M36 43Q50 49 64 43', '#fffaee', 6) +
      line('M34 58Q26 74 24 84M50 56V86M66 58Q74 74 76 84', '#ffffff80', 3.5) +
      petals(50, 43, 8, gold),
  ),
  ribbon: icon(
    coral,
    (t) =>
      shadedPath('M46 44Q30 66 22 92L36 84L46 94Q50 70 54 50Z', t) +
      shadedPath('M54 44Q70 66 78 92L64 84L54 94Q50 70 46 50Z', t) +
      shadedPath('M50 40Q28 4 10 22Q4 46 50 46Z', t) +
      shadedPath('M50 40Q72 4 90 22Q96 46 50 46Z', t) +
      line('M20 26Q32 22 42 36M80 26Q68 22 58 36', '#ffffffa0', 4) +
      shadedCircle(50, 43, 9, gold),
  ),
  hanger: icon(
    wood,
    (t) =>
      shadedLine('M50 40V32Q62 28 60 18Q56 8 46 12Q42 15 42 19', steel, 4) +
      shadedPath('M50 38L92 66Q98 80 84 80H16Q2 80 8 66ZM50 52L26 68H74Z', t),
  ),
  shoes: icon(
    coral,
    (t) =>
      shadedPath('M8 34Q22 44 40 40Q62 62 88 64Q96 70 92 78H58Q38 78 26 58V88H14V56Q4 46 8 34Z', t) +
      petals(66, 62, 8, gold) +
      shine('M32 49Q44 62 56 66', 4),
  ),
  hairpin: icon(
    gold,
    (t) =>
      group(shadedRect(-42, -4, 84, 8, 4, t), { x: 54, y: 52, turn: 38 }) +
      petals(30, 32, 22, rosePink) +
      shadedCircle(30, 32, 7, gold) +
      line('M20 50V66M30 54V74', '#d9a04a', 3) +
      shadedCircle(20, 70, 4, coral) +
      shadedCircle(30, 78, 4, skyBlue),
  ),
  fan: icon(
    rosePink,
    (t) =>
      shadedPath('M50 84L8 42Q26 10 50 10Q74 10 92 42Z', t) +
      darkLine('M50 84L22 26M50 84L40 12M50 84L60 12M50 84L78 26', t, 2.5) +
      path('M50 84L32 66Q50 54 68 66Z', cream, outlineStroke(t)) +
      petals(50, 33, 11, '#fff0d8') +
      shadedCircle(50, 86, 6, gold),
  ),
  necklace: icon(
    skyBlue,
    (t) =>
      shadedLine('M14 14Q18 62 50 66Q82 62 86 14', gold, 3.4) +
      shadedPath('M50 58L66 72L50 94L34 72Z', t) +
      shadedCircle(28, 52, 5, '#fffaf0') +
      shadedCircle(72, 52, 5, '#fffaf0'),
  ),
  ring: icon(
    gold,
    (t) =>
      circle(50, 62, 27, 'none', stroke(darker(t, 0.5), 15)) +
      circle(50, 62, 27, 'none', stroke(lighter(t, 0.15), 8)) +
      shadedPath('M36 8H64L74 20L50 42L26 20Z', '#7cc4f6') +
      path('M36 8L42 20H26ZM58 20L64 8L74 20Z', '#ffffff80'),
  ),
  perfume: icon(
    rosePink,
    (t) =>
      shadedRect(38, 20, 24, 14, 4, gold) +
      shadedCircle(50, 13, 8, gold) +
      shadedPath('M30 34H70Q90 44 86 68Q84 90 68 90H32Q16 90 14 68Q10 44 30 34Z', t) +
      path('M20 60Q50 50 80 60Q82 84 66 84H34Q18 84 20 60Z', darker(t, 0.12)) +
      shine('M26 50Q24 60 26 68', 6),
  ),
  mirror: icon(
    gold,
    (t) =>
      shadedRect(44, 62, 12, 34, 6, t) +
      drawMany(8, (i) => group(shadedCircle(0, -26, 11, lighter(t, 0.15)), { x: 50, y: 38, turn: i * 45 })) +
      shadedCircle(50, 38, 27, t) +
      circle(50, 38, 20, verticalGradient('#eefaff', '#a9d8f4'), outlineStroke(t, 2)) +
      line('M40 44L54 28M48 48L59 35', '#ffffffe0', 4.4) +
      shadedCircle(50, 70, 6, coral),
  ),
  brush: icon(lilac, (t) =>
    group(
      shadedRect(-6, -44, 12, 50, 6, wood) +
        shadedRect(-9, 0, 18, 14, 3, gold) +
        shadedPath('M-10 14H10Q12 32 0 46Q-12 32 -10 14Z', t),
      { x: 50, y: 48, turn: 32 },
    ),
  ),
  spool: icon(
    rosePink,
    (t) =>
      shadedPath('M27 26H73Q78 50 73 74H27Q22 50 27 26Z', t) +
      drawEach([gold, mint, skyBlue, lilac], (dye, i) => line(`M28 ${46 + i * 9}L72 ${39 + i * 9}`, dye, 8)) +
      darkLine('M27 40L74 33M25 51L75 44M25 62L75 55M28 72L73 66', t, 3) +
      shadedRect(18, 12, 64, 17, 7, wood) +
      shadedRect(18, 71, 64, 17, 7, wood) +
      shadedLine('M74 62Q92 60 88 40', t, 3),
  ),
  scissors: icon(
    steel,
    (t) =>
      darkLine('M32 70L66 12M68 70L34 12', t, 13) +
      line('M32 70L66 12M68 70L34 12', lighter(t, 0.4), 6) +
      circle(28, 78, 12, 'none', stroke(darker(coral, 0.4), 11)) +
      circle(28, 78, 12, 'none', stroke(coral, 6)) +
      circle(72, 78, 12, 'none', stroke(darker(coral, 0.4), 11)) +
      circle(72, 78, 12, 'none', stroke(coral, 6)),
  ),
};
