/*
 * Composes dishes and drinks from SVG markup in the 100 x 100 frame. Small helpers draw one piece
 * at a given point, and the table repeats them and adds plates, vessels and highlights. The order
 * of the strings is the stacking order, so whatever is nearer to the viewer has to come later. For
 * example, `sweetCake(50, 38)` reaches down to y = 62 and `sweetCake(50, 62)` begins at 49, so the
 * second one covers the foot of the first.
 */
import { blossom } from '../ornaments';
import { gold, leaf, shadedCircle, shadedEllipse, shadedLine, shadedPath, shadedRect, shine, wood } from '../solids';
import { circle, drawEach, drawMany, ellipse, group, lighter, line, path, stroke } from '../svg';

/**
 * Fixes the size and colours of the blossom, so that cakes, dumplings and wine jar all carry the
 * same flower.
 */
const osmanthus = (x: number, y: number): string => blossom(x, y, 5, '#f79a2e', '#fff3c0');

/** Diamond-shaped piece of cake with osmanthus blossoms on top. */
const sweetCake = (x: number, y: number): string =>
  shadedPath(`M${x - 21} ${y}V${y + 12}L${x} ${y + 24}L${x + 21} ${y + 12}V${y}L${x} ${y + 12}Z`, '#f3c765', 20) +
  shadedPath(`M${x} ${y - 13}L${x + 21} ${y}L${x} ${y + 13}L${x - 21} ${y}Z`, '#ffedb4', 26) +
  osmanthus(x - 4, y - 2) +
  osmanthus(x + 6, y + 2);

/**
 * Ends at y = 22, clear of the dumplings in `steamedCakes`, whose highest edge is at 40 - 14 = 26.
 * `healthTea` has its own two wisps, so changes here do not reach it.
 */
const steam = line('M36 22Q30 14 37 6M52 20Q46 12 53 4M67 22Q61 14 68 6', '#ffffffe0', 4.4);

/**
 * Centred at `x`, `y` with radius 14; the folds and the blossom sit in the upper half. In
 * `steamedCakes` the basket is drawn afterwards from y = 50 down, so a dumpling at y = 45, which
 * ends at 59, looks as if it sat inside.
 */
const dumpling = (x: number, y: number): string =>
  shadedCircle(x, y, 14, '#fff6e2') +
  line(
    `M${x} ${y - 9}V${y - 2}M${x - 5} ${y - 7}L${x - 3} ${y - 1}M${x + 5} ${y - 7}L${x + 3} ${y - 1}`,
    '#e0bf94',
    2,
  ) +
  osmanthus(x, y - 10);

/**
 * `rations` lists its breads from the bottom up: 32, 25 and 18 give centres at y = 54, 47 and 40,
 * so the top bread is painted last and its face stays whole. The seeds follow, at x = 30 to 70 in
 * steps of 8, with y switching between 37 and 42. The cloth then hides the lower part of the pile.
 * `carp` is also used inside the lantern `koiLamp`, so a change to its outline or position shows
 * there as well.
 */
export const foods = {
  osmanthusCake:
    ellipse(50, 82, 46, 13, '#7fb8d8', stroke('#4d7f9c', 2.6)) +
    ellipse(50, 79, 39, 9.5, '#eefaff') +
    sweetCake(28, 56) +
    sweetCake(72, 56) +
    sweetCake(50, 38) +
    sweetCake(50, 62),
  steamedCakes:
    steam +
    drawEach([28, 50, 72], (x) => dumpling(x, x === 50 ? 40 : 45)) +
    shadedPath('M8 50H92V82Q92 90 84 90H16Q8 90 8 82Z', '#e0a86a') +
    line('M10 62H90M10 78H90', '#b9773c', 3) +
    drawMany(6, (i) => line(`M${18 + i * 13} 64V76`, lighter('#e0a86a', 0.5), 3)),
  /** Flat breads wrapped in a cloth. */
  rations:
    drawEach([32, 25, 18], (y) => shadedEllipse(50, y + 22, 33, 12, '#f0bf74')) +
    drawMany(6, (i) => ellipse(30 + i * 8, 37 + (i % 2) * 5, 1.8, 1.3, '#fff6da')) +
    shadedPath('M6 52Q28 60 50 54Q72 60 94 52Q92 88 64 90H36Q8 88 6 52Z', '#6fa8d0') +
    path('M18 66h8v8h-8zM38 70h8v8h-8zM58 70h8v8h-8zM76 64h8v8h-8z', '#ffffff90') +
    shadedPath('M50 56Q34 38 24 50Q24 62 50 60Q76 62 76 50Q66 38 50 56Z', '#8fc0e0', 18) +
    shadedCircle(50, 57, 6, '#6fa8d0'),
  /** Deep-fried fish with scored skin, in red sauce. */
  squirrelFish:
    ellipse(50, 76, 46, 17, '#b8dbe8', stroke('#5c8ca4', 2.6)) +
    ellipse(50, 73, 38, 12, '#fffaf2') +
    shadedPath('M80 56L96 34Q100 52 94 68Z', '#ef8a3c', 18) +
    shadedPath('M8 58Q14 38 34 38Q40 26 48 36Q56 24 62 38Q72 30 76 46Q84 52 82 62Q64 78 38 74Q14 74 8 58Z', '#f39a44') +
    line('M40 44L36 66M52 42L48 68M64 44L60 66M74 50L71 62', '#b9501e', 3.4) +
    path('M32 40Q42 48 50 40Q60 50 70 42Q78 52 72 56Q62 50 56 58Q46 50 40 58Q30 52 32 40Z', '#e2402e') +
    circle(20, 54, 4, '#fffaf0') +
    circle(20, 54, 2.2, '#5b3437') +
    drawEach([38, 52, 66], (x) => circle(x, 51, 2.8, '#7fc06a')) +
    shine('M15 47Q20 42 27 42', 3),
  osmanthusWine:
    shadedPath('M34 30H66Q92 46 88 70Q84 92 50 92Q16 92 12 70Q8 46 34 30Z', '#b9704a') +
    shadedPath('M50 44L74 66L50 88L26 66Z', '#e2473f', 30) +
    osmanthus(50, 60) +
    osmanthus(42, 69) +
    osmanthus(58, 69) +
    shadedPath('M30 26Q26 8 50 8Q74 8 70 26L76 38Q50 46 24 38Z', '#e2473f') +
    shadedLine('M30 28Q50 34 70 28', gold, 4) +
    shine('M20 64Q20 52 28 44', 5),
  /** Tea with red dates and goji berries. */
  healthTea:
    line('M40 22Q34 14 41 6M56 20Q50 12 57 4', '#ffffffe0', 4.6) +
    ellipse(50, 84, 42, 9, '#9fd0b4', stroke('#4f9470', 2.6)) +
    shadedPath('M16 38H84Q84 82 62 84H38Q16 82 16 38Z', '#fff6e6') +
    ellipse(50, 38, 34, 11, '#d98a44', stroke('#9a6a48', 2.6)) +
    shadedEllipse(38, 37, 8, 5, '#b8323c') +
    shadedEllipse(57, 40, 8, 5, '#b8323c') +
    circle(50, 33, 2.8, '#f0553c') +
    circle(68, 35, 2.8, '#f0553c') +
    shadedPath('M50 52Q62 54 66 66Q52 70 50 52ZM50 52Q38 54 34 66Q48 70 50 52Z', leaf, 14),
  /** Malt sugar, wound around two sticks. */
  maltSugar:
    group(shadedRect(-3.4, 0, 6.8, 56, 3, wood), { x: 39, y: 40, turn: -7 }) +
    group(shadedRect(-3.4, 0, 6.8, 56, 3, wood), { x: 61, y: 40, turn: 7 }) +
    shadedPath('M50 5Q80 5 82 30Q84 44 74 52Q72 64 64 58Q54 66 44 58Q34 68 30 54Q14 48 18 30Q22 5 50 5Z', '#f2a93c') +
    line('M30 28Q40 16 56 18Q72 22 70 36Q66 48 52 46Q42 42 46 34Q52 30 56 34', '#fff0c0', 5) +
    shine('M24 36Q24 22 36 16', 4),
  carp:
    shadedPath('M70 52L96 26Q98 50 94 74Z', '#ff9a62') +
    shadedPath('M40 28Q54 10 68 32Z', '#ff9a62', 20) +
    shadedPath('M4 52Q22 20 56 30Q74 38 78 52Q72 66 56 74Q22 82 4 52Z', '#f2604a') +
    path('M32 30Q46 44 34 74Q52 78 62 70Q66 50 58 32Q44 26 32 30Z', '#fff1e2') +
    line('M42 42Q48 46 42 52M52 42Q58 46 52 52M42 56Q48 60 42 66M52 56Q58 60 52 66', '#f0a58c', 2.6) +
    circle(20, 47, 5, '#fffaf0') +
    circle(20, 47, 3, '#4a2c3c') +
    line('M5 56Q0 62 4 68', '#f2604a', 3) +
    shine('M14 40Q22 32 30 31', 4),
} as const;
