import { starShape } from '../kit';
import {
  coinFace,
  coral,
  gold,
  icon,
  lilac,
  mint,
  outlineStroke,
  shadedCircle,
  shadedLine,
  shadedPath,
  shadedRect,
  shine,
  skyBlue,
  wood,
} from '../solids';
import { circle, darker, drawMany, group, lighter, line, path, rect, stroke, verticalGradient } from '../svg';

export const rewards = {
  gift: icon(
    coral,
    (t) =>
      shadedRect(14, 44, 72, 46, 7, t) +
      shadedRect(8, 30, 84, 20, 7, lighter(t, 0.25)) +
      rect(43, 30, 14, 60, 0, '#ffe08a', outlineStroke(gold)) +
      shadedPath('M50 30Q22 30 24 16Q28 4 42 14Q50 22 50 30Q50 22 58 14Q72 4 76 16Q78 30 50 30Z', gold) +
      shine('M20 58V78'),
  ),
  egg: icon(
    gold,
    (t) =>
      shadedPath('M50 8C70 8 84 40 84 60C84 80 70 92 50 92C30 92 16 80 16 60C16 40 30 8 50 8Z', t) +
      line('M19 48q8 -9 16 0t16 0t16 0t14 0M18 70q8 -9 16 0t16 0t16 0t15 0', '#fff3c4', 5) +
      shine('M34 30Q38 20 45 16'),
  ),
  chest: icon(
    wood,
    (t) =>
      shadedPath('M10 46Q10 18 34 18H66Q90 18 90 46Z', t) +
      shadedRect(10, 46, 80, 42, 7, t) +
      rect(24, 19, 9, 68, 0, '#ffd674', stroke(darker(gold, 0.4), 3)) +
      rect(67, 19, 9, 68, 0, '#ffd674', stroke(darker(gold, 0.4), 3)) +
      shadedRect(40, 38, 20, 24, 5, gold) +
      circle(50, 48, 4, '#7a4a2a') +
      shine('M16 40Q18 26 22 25'),
  ),
  crown: icon(
    gold,
    (t) =>
      shadedPath('M12 78L6 30L30 48L50 14L70 48L94 30L88 78Q50 88 12 78Z', t) +
      shadedCircle(50, 14, 7, coral) +
      shadedCircle(7, 29, 6, skyBlue) +
      shadedCircle(93, 29, 6, skyBlue) +
      shadedCircle(50, 66, 8, coral) +
      shadedCircle(28, 65, 5.5, mint) +
      shadedCircle(72, 65, 5.5, mint) +
      shine('M20 52L22 60'),
  ),
  vip: icon(
    gold,
    (t) =>
      shadedPath('M50 6L88 18V50Q86 78 50 94Q14 78 12 50V18Z', t) +
      path('M50 16L79 25V50Q77 71 50 83Q23 71 21 50V25Z', verticalGradient('#8a5ad0', '#5e3aa0')) +
      line('M31 38L50 66L69 38', '#ffe9a8', 10) +
      shine('M22 30V46', 4),
  ),
  trophy: icon(
    gold,
    (t) =>
      shadedLine('M26 24H10Q10 50 32 50M74 24H90Q90 50 68 50', t, 6) +
      shadedRect(42, 60, 16, 20, 2, t) +
      shadedPath('M22 10H78Q80 64 50 66Q20 64 22 10Z', t) +
      shadedRect(26, 78, 48, 14, 5, wood) +
      path(starShape(50, 34, 14), '#fffbe0') +
      shine('M29 20Q29 40 35 50'),
  ),
  rank: icon(
    gold,
    (t) =>
      shadedRect(36, 34, 28, 56, 5, t) +
      shadedRect(8, 52, 28, 38, 5, skyBlue) +
      shadedRect(64, 60, 28, 30, 5, coral) +
      path(starShape(50, 18, 15), '#ffd94a', outlineStroke(t)) +
      line('M50 50V68M46 53L50 49', '#fffaee', 5),
  ),
  medal: icon(
    coral,
    (t) =>
      shadedPath('M26 6H46L56 40L40 48ZM74 6H54L44 40L60 48Z', t) +
      coinFace(50, 63, 28, gold, path(starShape(50, 63, 16), '#fffbe0')),
  ),
  star: icon(gold, (t) => shadedPath(starShape(50, 53, 43), t) + shine('M34 42L42 39L46 28')),
  heart: icon(
    coral,
    (t) => shadedPath('M50 88L14 52Q2 32 18 18Q36 6 50 28Q64 6 82 18Q98 32 86 52Z', t) + shine('M20 40Q18 28 28 25', 6),
  ),
  redPacket: icon('#ee5a56', (t) =>
    group(
      shadedRect(-28, -40, 56, 80, 8, t) +
        shadedPath('M-28 -32Q-28 -40 -20 -40H20Q28 -40 28 -32V-18Q0 6 -28 -18Z', lighter(t, 0.15)) +
        coinFace(0, -8, 12, gold, rect(-4, -12, 8, 8, 1, '#fff0b0', stroke('#b8651b', 2))),
      { x: 50, y: 50, turn: 8 },
    ),
  ),
  firework: icon(
    coral,
    (t) =>
      drawMany(10, (i) =>
        group(
          line('M0 -14V-30', [t, gold, skyBlue, lilac, mint][i % 5] ?? t, 7) +
            circle(0, -40, 4.5, [t, gold, skyBlue, lilac, mint][i % 5] ?? t),
          { x: 50, y: 50, turn: i * 36 },
        ),
      ) + path(starShape(50, 50, 13), '#fff3a8', outlineStroke(gold)),
  ),
};
