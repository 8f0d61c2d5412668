import { starShape } from '../kit';
import {
  coral,
  cream,
  darkLine,
  gold,
  icon,
  lilac,
  outlineStroke,
  rosePink,
  shadedCircle,
  shadedEllipse,
  shadedLine,
  shadedPath,
  shadedRect,
  shine,
  skyBlue,
  steel,
  wood,
} from '../solids';
import { circle, darker, drawEach, drawMany, group, lighter, line, path, stroke } from '../svg';

/** Icons of trade, transport and crafts, such as `contract`, `ship` and `hammer`. */
export const business = {
  briefcase: icon(
    wood,
    (t) =>
      shadedLine('M36 28V20Q36 12 44 12H56Q64 12 64 20V28', t, 5) +
      shadedRect(8, 28, 84, 58, 10, t) +
      path('M10 44H90V50Q50 70 10 50Z', lighter(t, 0.35), outlineStroke(t)) +
      shadedRect(42, 50, 16, 16, 4, gold) +
      shine('M17 62V76'),
  ),
  contract: icon(
    skyBlue,
    (t) =>
      shadedPath('M20 8H66L82 24V92H20Z', '#fffaf0') +
      shadedPath('M66 8V24H82Z', t) +
      line('M32 34H68M32 46H68M32 58H54', '#dcc0a0', 4.5) +
      shadedCircle(64, 74, 12, coral) +
      path(starShape(64, 74, 7), '#fffaee'),
  ),
  hammer: icon(gold, (t) =>
    group(shadedRect(-6, -16, 12, 62, 5, wood) + shadedRect(-30, -38, 60, 28, 8, t), { x: 54, y: 48, turn: 34 }),
  ),
  bricks: icon('#86a4c4', (t) =>
    drawEach(
      [
        [8, 16, 40],
        [52, 16, 40],
        [8, 40, 18],
        [30, 40, 40],
        [74, 40, 18],
        [8, 64, 40],
        [52, 64, 40],
      ],
      ([x = 0, y = 0, width = 0]) => shadedRect(x, y, width, 20, 3, t),
    ),
  ),
  scale: icon(
    gold,
    (t) =>
      shadedRect(46, 16, 8, 66, 3, t) +
      shadedRect(28, 80, 44, 11, 5, t) +
      darkLine('M14 26H86M18 28L8 54M18 28L30 54M82 28L70 54M82 28L92 54', t, 4) +
      shadedPath('M4 54H34Q30 70 19 70Q8 70 4 54ZM66 54H96Q92 70 81 70Q70 70 66 54Z', t) +
      shadedCircle(50, 16, 8, coral),
  ),
  ship: icon(
    wood,
    (t) =>
      shadedRect(47, 8, 6, 54, 2, darker(t, 0.2)) +
      shadedPath('M54 12Q88 30 82 54H54Z', cream) +
      shadedPath('M46 20Q20 34 20 54H46Z', coral) +
      shadedPath('M6 60H94Q88 86 72 86H28Q12 86 6 60Z', t) +
      line('M12 92Q24 84 36 92T60 92T86 92', skyBlue, 6),
  ),
  carriage: icon(
    coral,
    (t) =>
      shadedRect(20, 32, 60, 34, 4, lighter(t, 0.3)) +
      shadedRect(30, 39, 16, 18, 4, '#fff3c4') +
      shadedRect(54, 39, 16, 18, 4, '#fff3c4') +
      shadedPath('M50 9Q66 24 95 26Q95 38 82 38H18Q5 38 5 26Q34 24 50 9Z', t) +
      shadedCircle(50, 10, 6, gold) +
      shadedRect(8, 62, 84, 9, 4, gold) +
      drawEach([27, 73], (x) =>
        group(
          circle(0, 0, 14, cream, stroke(darker(wood, 0.55), 9)) +
            circle(0, 0, 14, 'none', stroke(wood, 5)) +
            darkLine('M-10 0H10M0 -10V10', wood, 3) +
            circle(0, 0, 4.4, gold, outlineStroke(gold, 1.6)),
          { x, y: 77 },
        ),
      ),
  ),
  silk: icon(
    rosePink,
    (t) =>
      shadedPath('M10 40H78V74Q60 82 44 74T10 76Z', t) +
      shadedEllipse(78, 40, 12, 26, darker(t, 0.1)) +
      shadedEllipse(78, 40, 6, 14, cream) +
      shadedRect(10, 14, 68, 28, 10, lighter(t, 0.15)) +
      line('M20 54Q36 62 52 54M20 64Q36 72 52 64', '#ffffffa0', 3.5),
  ),
  gear: icon(
    steel,
    (t) =>
      drawMany(4, (i) => group(shadedRect(-8, -42, 16, 84, 5, t), { x: 50, y: 50, turn: i * 45 })) +
      shadedCircle(50, 50, 28, t) +
      shadedCircle(50, 50, 11, gold),
  ),
  iron: icon(steel, (t) =>
    drawEach(
      [
        [6, 56],
        [50, 56],
        [28, 24],
      ],
      ([x = 0, y = 0]) =>
        shadedPath(`M${x + 8} ${y}H${x + 36}L${x + 44} ${y + 32}H${x}Z`, t) + shine(`M${x + 13} ${y + 8}h14`),
    ),
  ),
  puzzle: icon(
    lilac,
    (t) => shadedPath('M12 34H34Q28 14 44 12Q60 14 54 34H78V54Q96 50 96 66Q94 80 78 74V92H12Z', t) + shine('M21 46V62'),
  ),
};
