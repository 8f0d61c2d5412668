import { starShape } from '../kit';
import {
  coinFace,
  coral,
  cream,
  darkLine,
  gold,
  icon,
  lilac,
  mint,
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
import {
  circle,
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
} from '../svg';

/** Smiling cartoon face, centred on 0, 0. */
const face =
  drawEach(
    [-10, 10],
    (x) =>
      ellipse(x, 2, 4.2, 5.6, '#5b3437') + circle(x + 1.4, 0, 1.8, '#fff') + ellipse(x * 1.75, 10, 4, 2.4, '#f98f8f90'),
  ) + line('M-4 11Q0 14 4 11', '#d0614f', 2.6);
/** Icons of the game's places and features, such as `shop`, `mail` and `setting`. */
export const places = {
  bag: icon(
    coral,
    (t) =>
      shadedLine('M34 34V26Q34 10 50 10Q66 10 66 26V34', lighter(t, 0.1), 5) +
      shadedPath('M14 38Q15 30 24 30H76Q85 30 86 38L92 80Q92 91 80 91H20Q8 91 8 80Z', t) +
      path('M12 44H88L89 54Q50 74 11 54Z', lighter(t, 0.42), outlineStroke(t)) +
      coinFace(50, 62, 11, gold, '') +
      shine('M20 76L21 68'),
  ),
  home: icon(
    coral,
    (t) =>
      shadedRect(62, 14, 13, 24, 3, wood) +
      shadedRect(20, 44, 60, 46, 6, cream) +
      shadedPath('M50 10L94 46Q96 54 88 54H12Q4 54 6 46Z', t) +
      shadedRect(41, 62, 18, 28, 7, wood) +
      shadedRect(26, 60, 11, 12, 3, skyBlue) +
      shadedRect(63, 60, 11, 12, 3, skyBlue) +
      shine('M26 40L48 21'),
  ),
  shop: icon(
    coral,
    (t) =>
      shadedRect(15, 40, 70, 50, 6, cream) +
      shadedRect(24, 58, 22, 20, 4, skyBlue) +
      shadedRect(56, 56, 20, 34, 4, wood) +
      drawMany(5, (i) =>
        path(
          `M${8 + i * 16.8} 16H${24.8 + i * 16.8}V44A8.4 8.4 0 0 1 ${8 + i * 16.8} 44Z`,
          i % 2 ? '#fff6e6' : verticalGradient(lighter(t, 0.4), t),
          outlineStroke(t),
        ),
      ) +
      shine('M14 22H20'),
  ),
  city: icon(
    skyBlue,
    (t) =>
      shadedRect(12, 40, 26, 50, 4, lilac) +
      shadedRect(62, 32, 27, 58, 4, coral) +
      shadedRect(34, 14, 32, 76, 5, t) +
      shadedPath('M50 2L68 18H32Z', gold) +
      drawEach([26, 42, 58], (y) => rect(41, y, 7, 9, 2, '#fff6cf') + rect(53, y, 7, 9, 2, '#fff6cf')) +
      drawEach([50, 64], (y) => rect(18, y, 6, 8, 2, '#fff6cf') + rect(72, y, 7, 8, 2, '#fff6cf')) +
      shadedRect(43, 74, 14, 16, 4, wood),
  ),
  partner: icon(
    coral,
    (t) =>
      shadedPath('M10 92Q10 62 36 60H64Q90 62 90 92Z', t) +
      path('M40 58H60L50 78Z', '#fffaee', outlineStroke(t)) +
      shadedCircle(50, 36, 23, '#ffdcc4') +
      shadedPath('M25 40Q20 8 50 8Q80 8 75 40Q70 24 54 22Q34 36 25 40Z', '#8b5a4a') +
      group(face, { x: 50, y: 38, scale: 0.86 }),
  ),
  story: icon(
    lilac,
    (t) =>
      shadedPath('M50 24Q28 10 8 18V80Q30 74 50 88Q70 74 92 80V18Q72 10 50 24Z', t) +
      shadedPath('M50 26Q30 15 15 21V71Q34 68 50 78Q66 68 85 71V21Q70 15 50 26Z', cream) +
      darkLine('M50 26V78', wood, 3.5) +
      line('M23 34Q34 33 42 38M23 46Q34 45 42 50M58 38Q66 33 77 34M58 50Q66 45 77 46', '#d9b48c', 3.5) +
      path(starShape(68, 62, 9), coral),
  ),
  task: icon(
    gold,
    (t) =>
      shadedPath('M24 14H78V76Q78 90 66 90H24Z', cream) +
      shadedPath('M12 78H64Q64 90 74 90H24Q12 90 12 78Z', t) +
      shadedEllipse(25, 18, 8, 9, t) +
      line('M38 34H66M38 48H66', '#d9b48c', 5) +
      line('M37 63L45 70L62 56', '#3fae75', 7) +
      shine('M30 30V66', 3),
  ),
  mail: icon(
    skyBlue,
    (t) =>
      shadedRect(8, 22, 84, 60, 10, t) +
      shadedPath('M10 28L50 60L90 28Q88 22 82 22H18Q12 22 10 28Z', lighter(t, 0.5)) +
      shadedCircle(50, 56, 12, coral) +
      path('M50 63L43 55Q43 50 47 50Q50 51 50 53Q50 51 53 50Q57 50 57 55Z', '#fffaee'),
  ),
  friend: icon(
    rosePink,
    (t) =>
      group(
        shadedCircle(0, -18, 17, '#ffdcc4') +
          shadedPath('M-26 28Q-26 0 0 0Q26 0 26 28Z', skyBlue) +
          shadedPath('M-18 -18Q-20 -38 0 -38Q20 -38 18 -18Q8 -26 -18 -18Z', '#6d4a5e') +
          group(face, { y: -17, scale: 0.62 }),
        { x: 66, y: 50 },
      ) +
      group(
        shadedCircle(0, -18, 18, '#ffdcc4') +
          shadedPath('M-28 30Q-28 0 0 0Q28 0 28 30Z', t) +
          shadedPath('M-19 -16Q-22 -40 0 -40Q22 -40 19 -16Q6 -28 -19 -16Z', '#a5664a') +
          group(face, { y: -16, scale: 0.66 }),
        { x: 34, y: 60 },
      ),
  ),
  chat: icon(
    mint,
    (t) =>
      shadedPath('M14 14H86Q94 14 94 24V62Q94 72 84 72H46L26 90L28 72H16Q6 72 6 62V24Q6 14 14 14Z', t) +
      drawEach([30, 50, 70], (x) => circle(x, 43, 6.5, '#fffaee')) +
      shine('M16 34V26Q16 23 20 23H32'),
  ),
  setting: icon(
    steel,
    (t) =>
      drawEach([0, 45, 90, 135], (turn) => group(shadedRect(-9, -44, 18, 88, 6, t), { x: 50, y: 50, turn })) +
      circle(50, 50, 32, verticalGradient(lighter(t, 0.5), t)) +
      circle(50, 50, 32, 'none', stroke(lighter(t, 0.6), 3)) +
      shadedCircle(50, 50, 13, '#fff3dc'),
  ),
};
