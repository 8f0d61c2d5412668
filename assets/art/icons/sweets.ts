import {
  coral,
  cream,
  gold,
  icon,
  leaf,
  lilac,
  mint,
  rosePink,
  shadedCircle,
  shadedEllipse,
  shadedLine,
  shadedPath,
  shadedRect,
  shine,
  wood,
} from '../solids';
import { circle, darker, lighter, line, path, verticalGradient } from '../svg';

/** Icons of food and drinks, such as `cake`, `tea` and `salt`. */
export const sweets = {
  salt: icon(
    wood,
    (t) =>
      shadedPath('M16 58Q24 26 42 30Q52 8 64 32Q80 34 84 58Z', '#f6fbff') +
      shadedPath('M8 56H92Q90 88 66 90H34Q10 88 8 56Z', t) +
      line('M36 44L42 38M56 34L60 40M68 48L74 44', '#b9d4ea', 4),
  ),
  pot: icon(
    cream,
    (t) =>
      shadedRect(34, 10, 32, 12, 5, t) +
      shadedPath('M40 22H60Q58 36 74 46Q88 58 80 76Q74 90 62 92H38Q26 90 20 76Q12 58 26 46Q42 36 40 22Z', t) +
      line('M24 62Q50 70 76 62', '#d9b48c', 4),
  ),
  tea: icon(
    mint,
    (t) =>
      shadedLine('M76 46H84Q94 48 92 58Q88 70 74 68', t, 5) +
      shadedPath('M14 38H80Q82 80 60 84H34Q12 80 14 38Z', t) +
      shadedEllipse(47, 39, 33, 9, '#d3cf6c') +
      shadedRect(22, 84, 50, 8, 4, cream) +
      line('M36 26Q30 18 37 10M52 26Q46 18 53 10', '#ffffff', 5),
  ),
  cake: icon(
    rosePink,
    (t) =>
      shadedPath('M14 54H86V80Q86 90 76 90H24Q14 90 14 80Z', cream) +
      shadedPath('M10 52Q10 32 30 32H70Q90 32 90 52Q86 66 76 56Q66 68 56 57Q44 68 34 56Q20 66 10 52Z', t) +
      shadedCircle(50, 24, 11, '#ee4d56') +
      line('M52 14Q56 6 64 8', '#6cae62', 4),
  ),
  candy: icon(
    coral,
    (t) =>
      shadedPath('M26 44L6 30V70L26 56ZM74 44L94 30V70L74 56Z', gold) +
      shadedCircle(50, 50, 26, t) +
      line('M34 38Q50 46 38 68M54 28Q66 46 56 72', '#fffaeec0', 6),
  ),
  potion: icon(
    lilac,
    (t) =>
      shadedRect(40, 14, 20, 16, 4, wood) +
      shadedPath('M40 28H60V42Q84 54 82 74Q78 92 50 92Q22 92 18 74Q16 54 40 42Z', '#e6f2fb') +
      path('M22 68Q50 58 78 68Q78 88 50 88Q22 88 22 68Z', verticalGradient(lighter(t, 0.4), t)) +
      circle(42, 76, 4, '#ffffffa0') +
      circle(58, 72, 5, '#ffffffa0'),
  ),
  /** Peach. */
  fruit: icon(
    '#ff9d86',
    (t) =>
      line('M52 26Q50 14 57 6', '#7a4a2a', 6) +
      shadedPath('M50 28Q72 12 86 34Q98 62 66 84Q56 90 50 94Q44 90 34 84Q2 62 14 34Q28 12 50 28Z', t) +
      path('M50 90Q14 72 18 46Q30 66 50 90Z', '#ffd98a90') +
      line('M50 29Q66 52 53 88', darker(t, 0.3), 3) +
      shadedPath('M55 24Q68 4 92 14Q80 34 55 24Z', leaf) +
      shine('M25 42Q28 31 37 30', 5),
  ),
};
