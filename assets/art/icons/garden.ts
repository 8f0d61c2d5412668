import {
  coinFace,
  coral,
  cream,
  darkLine,
  gold,
  icon,
  leaf,
  lilac,
  petals,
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
import { circle, drawEach, ellipse, lighter, line, path, stroke } from '../svg';

/** Icons of plants, animals and things around the house, such as `tree`, `fish` and `lantern`. */
export const garden = {
  flower: icon(
    rosePink,
    (t) =>
      line('M50 58Q50 78 46 94', '#4f9a55', 7) +
      shadedPath('M48 82Q60 64 80 70Q72 88 48 84Z', leaf) +
      petals(50, 40, 34, t) +
      shadedCircle(50, 40, 12, gold),
  ),
  leaf: icon(
    leaf,
    (t) =>
      shadedPath('M14 86Q6 20 88 12Q92 84 30 80Z', t) +
      darkLine('M14 90Q34 56 66 34', t, 4) +
      shine('M24 58Q30 36 52 27'),
  ),
  feather: icon(
    skyBlue,
    (t) =>
      shadedPath('M20 88Q12 40 52 18Q74 6 88 12Q92 34 78 54Q58 82 20 88Z', t) +
      darkLine('M12 92Q36 58 72 28', t, 4) +
      darkLine('M40 62L38 40M52 48L54 28M44 60L66 58M56 48L76 42', t, 3) +
      shadedCircle(74, 26, 8, gold),
  ),
  nest: icon(
    wood,
    (t) =>
      shadedCircle(34, 44, 15, cream) +
      shadedCircle(64, 44, 15, cream) +
      shadedCircle(50, 38, 16, skyBlue) +
      shadedPath('M8 48Q50 66 92 48Q88 88 50 90Q12 88 8 48Z', t) +
      darkLine('M16 62Q50 80 84 62M24 76Q50 88 76 76', t, 4),
  ),
  tree: icon(
    leaf,
    (t) =>
      shadedRect(43, 58, 14, 34, 5, wood) +
      shadedCircle(30, 48, 22, t) +
      shadedCircle(70, 48, 22, t) +
      shadedCircle(50, 32, 26, t) +
      circle(38, 30, 4, coral) +
      circle(62, 42, 4, coral) +
      circle(30, 50, 4, coral),
  ),
  sprout: icon(
    leaf,
    (t) =>
      shadedPath('M10 74Q50 56 90 74Q90 90 76 90H24Q10 90 10 74Z', wood) +
      line('M50 70V40', '#4f9a55', 7) +
      shadedPath('M50 44Q44 16 14 20Q18 46 50 44ZM50 38Q58 10 88 16Q82 40 50 38Z', t),
  ),
  water: icon(
    skyBlue,
    (t) =>
      shadedPath('M24 36H66V84Q66 90 60 90H30Q24 90 24 84Z', t) +
      shadedLine('M66 52L88 30M66 76Q86 72 84 50', t, 4) +
      shadedLine('M30 36Q32 16 45 16Q58 16 60 36', t, 4) +
      circle(90, 42, 3, skyBlue) +
      shine('M32 48V74'),
  ),
  pet: icon(
    '#f6b26b',
    (t) =>
      shadedPath('M16 14L38 26Q50 22 62 26L84 14Q90 34 84 50Q88 86 50 88Q12 86 16 50Q10 34 16 14Z', t) +
      ellipse(50, 68, 22, 15, '#fff3dc') +
      circle(35, 52, 6, '#5b3437') +
      circle(65, 52, 6, '#5b3437') +
      circle(37, 50, 2, '#fff') +
      circle(67, 50, 2, '#fff') +
      path('M45 61H55L50 67Z', coral) +
      line('M50 67Q44 74 40 70M50 67Q56 74 60 70', '#8a5540', 3) +
      line('M12 58L26 60M88 58L74 60', '#8a5540', 3),
  ),
  paw: icon(
    rosePink,
    (t) =>
      shadedPath('M50 48Q70 50 76 72Q76 90 58 84Q50 81 42 84Q24 90 24 72Q30 50 50 48Z', t) +
      shadedEllipse(20, 44, 10, 13, t) +
      shadedEllipse(39, 25, 10, 14, t) +
      shadedEllipse(61, 25, 10, 14, t) +
      shadedEllipse(80, 44, 10, 13, t),
  ),
  fish: icon(
    skyBlue,
    (t) =>
      shadedPath('M70 50L94 28V74Z', gold) +
      shadedPath('M6 50Q26 18 74 48V54Q26 84 6 50Z', t) +
      circle(24, 47, 5, '#5b3437') +
      line('M40 36Q48 50 40 64', '#ffffff90', 4),
  ),
  sofa: icon(
    lilac,
    (t) =>
      shadedRect(20, 18, 60, 46, 14, t) +
      shadedRect(14, 50, 72, 28, 10, lighter(t, 0.2)) +
      shadedRect(6, 38, 18, 42, 9, t) +
      shadedRect(76, 38, 18, 42, 9, t) +
      shadedRect(16, 78, 9, 12, 3, wood) +
      shadedRect(75, 78, 9, 12, 3, wood),
  ),
  lantern: icon(
    '#ee5a56',
    (t) =>
      line('M50 6V18M50 80V92M42 82V94M58 82V94', '#d9a04a', 4) +
      shadedEllipse(50, 49, 38, 29, t) +
      ellipse(50, 49, 20, 28, 'none', stroke('#ffd98a', 3)) +
      line('M50 21V77', '#ffd98a', 3) +
      shadedRect(32, 14, 36, 11, 4, gold) +
      shadedRect(32, 73, 36, 11, 4, gold),
  ),
  bouquet: icon(
    rosePink,
    (t) =>
      shadedPath('M18 52Q4 34 22 24L78 24Q96 34 82 52Z', leaf) +
      petals(26, 38, 18, lilac) +
      petals(74, 38, 18, gold) +
      petals(50, 24, 20, t) +
      petals(50, 47, 17, '#ff9d86') +
      shadedCircle(26, 38, 5.5, '#fff3c4') +
      shadedCircle(74, 38, 5.5, coral) +
      shadedCircle(50, 24, 6, gold) +
      shadedCircle(50, 47, 5.5, '#fff3c4') +
      shadedPath('M14 48L42 62L44 92Q36 96 32 92Z', cream) +
      shadedPath('M86 48L58 62L56 92Q64 96 68 92Z', cream) +
      shadedPath('M42 60Q50 64 58 60L62 94H38Z', lighter(cream, 0.4)) +
      shadedPath('M50 74Q30 62 30 76Q32 86 50 78Q68 86 70 76Q70 62 50 74Z', t, 16) +
      shadedCircle(50, 76, 5, t),
  ),
  guild: icon(
    coral,
    (t) =>
      shadedRect(20, 6, 7, 88, 3, wood) + shadedPath('M27 12H88L76 34L88 56H27Z', t) + coinFace(50, 34, 13, gold, ''),
  ),
  temple: icon(
    coral,
    (t) =>
      shadedRect(18, 44, 64, 40, 3, cream) +
      drawEach([24, 44, 64], (x) => shadedRect(x, 46, 11, 38, 3, '#f09a84')) +
      shadedRect(8, 82, 84, 10, 4, steel) +
      shadedPath('M50 8Q62 28 96 34Q92 48 80 46H20Q8 48 4 34Q38 28 50 8Z', t),
  ),
};
