import type { Dye } from '../dyes';
import { blossom } from '../ornaments';
import { brass, outlineStroke, petals, shadedCircle, shadedLine, shadedRect } from '../solids';
import { circle, darker, drawEach, drawMany, ellipse, group, lighter, line, path, stroke } from '../svg';

/**
 * Draws what a vehicle moves on: wheels, runners, poles, clouds or water. The axles are at x 54 and 148, y 122; the
 * ground is at y 142.
 */
type Wheels = (dye: Dye) => string;

const pair = (wheel: string): string => drawEach([54, 148], (x) => group(wheel, { x, y: 122 }));

const rim = (tint: string, width: number, r = 17): string =>
  circle(0, 0, r, 'none', outlineStroke(tint, width + 4)) +
  circle(0, 0, r, 'none', stroke(darker(tint, 0.08), width)) +
  circle(-0.5, -0.7, r, 'none', stroke(lighter(tint, 0.5), width * 0.36));

const spokes = (count: number, tint: string, width: number): string =>
  drawMany(count, (i) => group(line('M0 -4V-16', tint, width), { turn: (i * 360) / count }));

const wooden: Wheels = ({ accent }) =>
  pair(spokes(8, '#a86a48', 3.4) + rim('#c98a5a', 5) + shadedCircle(0, 0, 5.5, lighter(accent, 0.2)));

const tyres: Wheels = ({ trim }) =>
  pair(
    circle(0, 0, 20, '#6b5063', outlineStroke('#6b5063', 2)) +
      circle(0, 0, 14, lighter(trim, 0.4)) +
      spokes(10, '#b8c4da', 2) +
      shadedCircle(0, 0, 5, '#e4e9f4'),
  );

const blossoming: Wheels = ({ main, accent }) =>
  pair(
    circle(0, 0, 19, '#fff6e6') +
      petals(0, 0, 19, lighter(main, 0.3)) +
      rim(accent, 3.4, 18.5) +
      shadedCircle(0, 0, 5, '#ffd98c'),
  );

const studded =
  (spokeTint: string, rimTint: string): Wheels =>
  ({ trim }) =>
    pair(
      spokes(6, spokeTint, 4) +
        rim(rimTint, 5) +
        drawMany(6, (i) => group(circle(0, -17, 2, trim), { turn: i * 60 + 30 })) +
        shadedCircle(0, 0, 6, '#ffe08a'),
    );

const gilded = studded('#f0a83c', brass);
const vermilion = studded('#c8453c', '#e2483d');

const clouds: Wheels = ({ main }) =>
  drawEach(
    [
      [30, 128, 15],
      [172, 128, 14],
      [152, 122, 19],
      [52, 121, 20],
      [126, 131, 15],
      [76, 131, 16],
      [101, 126, 19],
    ],
    ([x = 0, y = 0, r = 0]) => circle(x, y + 2, r, lighter(main, 0.62)) + circle(x - 1, y, r - 1, '#fffdfb'),
  ) + line('M42 126q6 -9 14 -2M112 132q6 -9 14 -2M150 126q6 -8 12 -1', lighter(main, 0.4), 2.4);

const runners: Wheels = ({ accent }) =>
  drawEach([54, 100, 146], (x) => shadedRect(x - 2.5, 110, 5, 24, 2, '#f0b060')) +
  shadedLine('M20 136H168Q190 136 188 120Q184 110 176 118', accent, 5) +
  blossom(180, 117, 7, '#fff3ea');

/** Water around a boat. */
const water: Wheels = () =>
  path(
    `M-8 120Q4 110 14 114${'q10 -9 20 0t20 0'.repeat(4)}Q196 110 208 120Q176 150 100 150Q24 150 -8 120Z`,
    '#a9e0f2b0',
  ) + line(`M26 128${'q8 -6 16 0t16 0'.repeat(2)}M104 136${'q8 -6 16 0t16 0'.repeat(2)}`, '#ffffffd0', 2.6);

/** Single wheel of a barrow. */
const single: Wheels = ({ accent }) =>
  group(spokes(8, '#a86a48', 3.4) + rim('#c98a5a', 5) + shadedCircle(0, 0, 5.5, lighter(accent, 0.2)), {
    x: 134,
    y: 122,
  });

/** Carrying poles and feet of a sedan chair. */
const poles: Wheels = () =>
  drawEach([62, 138], (x) => shadedRect(x - 4, 112, 8, 28, 3, '#a86a48')) +
  shadedLine('M2 98H198', '#c98a5a', 5.4) +
  drawEach([12, 188], (x) => blossom(x, 98, 7, '#fff3ea'));

/** Wheels of vehicles, and what replaces them: runners, clouds, water or carrying poles */
export const vehicleWheels = {
  wooden,
  tyres,
  gilded,
  vermilion,
  clouds,
  blossoming,
  runners,
  water,
  single,
  poles,
} as const;

export const vehicleShadow = ellipse(100, 142, 88, 6, '#4a274038');
