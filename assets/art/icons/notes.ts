import { starShape } from '../kit';
import {
  coral,
  cream,
  darkLine,
  gold,
  icon,
  leaf,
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
import { circle, darker, drawMany, group, lighter, line, path, rect } from '../svg';

/** Icons for time, information and sound, such as `calendar`, `search` and `music`. */
export const notes = {
  calendar: icon(
    coral,
    (t) =>
      shadedRect(12, 18, 76, 72, 10, '#fffaf0') +
      shadedPath('M12 42V28Q12 18 22 18H78Q88 18 88 28V42Z', t) +
      shadedRect(28, 8, 9, 20, 4, steel) +
      shadedRect(63, 8, 9, 20, 4, steel) +
      drawMany(6, (i) => rect(24 + (i % 3) * 19, 52 + Math.floor(i / 3) * 17, 13, 11, 3, i === 4 ? coral : '#f0d3b0')),
  ),
  clock: icon(
    skyBlue,
    (t) =>
      shadedCircle(50, 52, 40, t) +
      circle(50, 52, 30, '#fffaf0') +
      darkLine('M50 34V52L63 60', t, 6) +
      circle(50, 52, 4, coral),
  ),
  hourglass: icon(
    gold,
    (t) =>
      shadedPath('M26 18H74Q74 40 56 50Q74 60 74 82H26Q26 60 44 50Q26 40 26 18Z', '#d8ecfb') +
      path('M34 34H66Q60 44 50 49Q40 44 34 34ZM32 80Q36 68 50 64Q64 68 68 80Z', '#ffc24a') +
      shadedRect(18, 8, 64, 13, 6, t) +
      shadedRect(18, 79, 64, 13, 6, t),
  ),
  bell: icon(
    gold,
    (t) =>
      shadedCircle(50, 82, 9, wood) +
      shadedPath('M50 12Q76 14 76 46Q76 62 88 72Q90 78 82 78H18Q10 78 12 72Q24 62 24 46Q24 14 50 12Z', t) +
      shadedCircle(50, 12, 6, t) +
      shine('M34 34Q36 24 44 22', 6),
  ),
  megaphone: icon(
    coral,
    (t) =>
      shadedRect(30, 56, 15, 34, 6, wood) +
      shadedPath('M14 36H40L78 12V78L40 58H14Q6 58 6 47Q6 36 14 36Z', t) +
      shadedEllipse(79, 45, 10, 33, cream) +
      line('M40 38V57', lighter(t, 0.6), 4) +
      shine('M15 43H30'),
  ),
  chart: icon(
    mint,
    (t) =>
      shadedRect(8, 10, 84, 76, 10, '#fffaf0') +
      shadedRect(20, 54, 14, 22, 3, skyBlue) +
      shadedRect(43, 42, 14, 34, 3, gold) +
      shadedRect(66, 28, 14, 48, 3, t) +
      line('M20 40L42 26L56 32L78 14', coral, 5) +
      path('M84 9L72 12L82 22Z', coral),
  ),
  book: icon(
    coral,
    (t) =>
      shadedPath('M18 18Q18 8 28 8H82V76H26Q18 76 18 84Z', t) +
      shadedPath('M26 76H82V92H26Q18 92 18 84Q18 76 26 76Z', cream) +
      shadedRect(36, 22, 32, 20, 4, '#ffe9b8') +
      shine('M26 18V64', 4),
  ),
  map: icon(
    leaf,
    () =>
      shadedPath('M8 22L36 12L64 24L92 14V78L64 88L36 76L8 86Z', '#ffefd0') +
      path('M36 12L64 24V88L36 76Z', '#f3d6ac') +
      line('M18 66Q28 44 44 52Q60 58 76 34', coral, 5, 'stroke-dasharray="7 8"') +
      shadedPath('M76 40Q62 22 76 14Q90 22 76 40Z', coral) +
      circle(76, 25, 4, '#fffaee'),
  ),
  telescope: icon(
    lilac,
    (t) =>
      darkLine('M50 60L32 92M50 60L68 92', wood, 8) +
      group(
        shadedRect(-42, -13, 34, 26, 5, t) +
          shadedRect(-12, -16, 36, 32, 5, lighter(t, 0.2)) +
          shadedRect(22, -19, 20, 38, 6, gold),
        { x: 50, y: 42, turn: -24 },
      ) +
      path(starShape(18, 20, 9), '#ffe08a'),
  ),
  search: icon(
    skyBlue,
    (t) =>
      shadedLine('M62 62L86 86', wood, 12) +
      circle(42, 42, 31, darker(t, 0.6)) +
      circle(42, 42, 28, lighter(t, 0.3)) +
      circle(42, 42, 20, '#e9f7ff') +
      shine('M28 40Q30 29 41 28', 6),
  ),
  info: icon(
    skyBlue,
    (t) => shadedCircle(50, 50, 40, t) + circle(50, 30, 6, '#fffaee') + line('M50 46V70', '#fffaee', 11),
  ),
  exchange: icon(
    mint,
    (t) =>
      shadedPath('M10 40Q12 16 42 16H62V6L90 26L62 46V34H42Q28 34 24 46Z', t) +
      shadedPath('M90 60Q88 84 58 84H38V94L10 74L38 54V66H58Q72 66 76 54Z', coral),
  ),
  refresh: icon(mint, (t) => shadedLine('M78 34A34 34 0 1 0 84 56', t, 11) + shadedPath('M92 12V44H60Z', t)),
  share: icon(skyBlue, (t) => shadedPath('M54 12L92 44L54 76V58Q24 56 10 84Q8 36 54 30Z', t)),
  lock: icon(
    gold,
    (t) =>
      shadedLine('M30 46V32Q30 12 50 12Q70 12 70 32V46', steel, 10) +
      shadedRect(16, 44, 68, 46, 12, t) +
      circle(50, 62, 7, '#7a4a2a') +
      rect(47, 64, 6, 14, 3, '#7a4a2a') +
      shine('M25 56V74'),
  ),
  key: icon(
    gold,
    (t) =>
      shadedRect(44, 44, 12, 48, 5, t) +
      shadedRect(54, 68, 18, 9, 3, t) +
      shadedRect(54, 82, 13, 9, 3, t) +
      shadedCircle(50, 28, 21, t) +
      circle(50, 28, 9, '#fff3dc', outlineStroke(t)),
  ),
  sound: icon(
    mint,
    (t) =>
      shadedPath('M8 36H28L54 14V86L28 64H8Z', t) + line('M66 34Q76 50 66 66M78 22Q96 50 78 78', darker(t, 0.3), 8),
  ),
  music: icon(
    lilac,
    (t) =>
      darkLine('M36 74V20L82 10V62', t, 11) +
      line('M36 74V20L82 10V62', t, 5) +
      shadedEllipse(26, 76, 15, 12, t) +
      shadedEllipse(72, 64, 15, 12, t),
  ),
  camera: icon(
    rosePink,
    (t) =>
      shadedRect(30, 14, 34, 20, 6, t) +
      shadedRect(8, 26, 84, 58, 12, t) +
      circle(50, 55, 21, '#fffaee', outlineStroke(t)) +
      shadedCircle(50, 55, 14, skyBlue) +
      circle(78, 38, 4, '#fff3a8'),
  ),
};
