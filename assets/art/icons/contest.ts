import { starShape } from '../kit';
import {
  coral,
  cream,
  gold,
  icon,
  lilac,
  mint,
  outlineStroke,
  rosePink,
  shadedCircle,
  shadedPath,
  shadedRect,
  shine,
  skyBlue,
  steel,
  wood,
} from '../solids';
import { group, line, path } from '../svg';

/** Icons of battles and abilities, such as `duel`, `power` and `charm`. */
export const contest = {
  power: icon(gold, (t) => shadedPath('M58 4L16 56H44L36 96L84 40H54Z', t) + shine('M48 22L32 44', 5)),
  duel: icon(
    coral,
    (t) =>
      group(
        shadedRect(-5, 12, 10, 34, 4, wood) +
          shadedPath('M0 -46L10 -30V14H-10V-30Z', steel) +
          shadedRect(-18, 10, 36, 9, 4, t),
        {
          x: 50,
          y: 50,
          turn: 40,
        },
      ) +
      group(
        shadedRect(-5, 12, 10, 34, 4, wood) +
          shadedPath('M0 -46L10 -30V14H-10V-30Z', steel) +
          shadedRect(-18, 10, 36, 9, 4, t),
        {
          x: 50,
          y: 50,
          turn: -40,
        },
      ),
  ),
  shield: icon(
    skyBlue,
    (t) =>
      shadedPath('M50 6Q70 20 90 18Q94 74 50 94Q6 74 10 18Q30 20 50 6Z', t) +
      path('M50 18V82Q80 66 79 28Q62 28 50 18Z', '#ffffff50') +
      path(starShape(50, 48, 17), '#ffe08a', outlineStroke(gold)),
  ),
  charm: icon(
    rosePink,
    (t) =>
      shadedPath('M50 90L16 54Q6 36 20 24Q36 12 50 32Q64 12 80 24Q94 36 84 54Z', t) +
      path(starShape(78, 22, 15), '#ffe08a', outlineStroke(gold)) +
      shine('M24 46Q22 36 31 32', 6),
  ),
  wisdom: icon(
    lilac,
    (t) =>
      shadedRect(39, 72, 22, 18, 5, steel) +
      shadedCircle(50, 42, 33, '#ffe08a') +
      line('M42 70V52L36 44M58 70V52L64 44', '#c97b2a', 4) +
      path(starShape(50, 34, 10), t),
  ),
  speech: icon(
    mint,
    (t) =>
      shadedPath('M10 16H66Q74 16 74 24V50Q74 58 66 58H36L20 72V58H10Q4 58 4 50V24Q4 16 10 16Z', t) +
      shadedPath('M44 44H88Q96 44 96 52V72Q96 80 88 80H84V92L70 80H44Q36 80 36 72V52Q36 44 44 44Z', cream) +
      line('M48 58H84M48 68H74', '#d9b48c', 4.5),
  ),
};
