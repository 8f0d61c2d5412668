import { svgText } from './lettering';
import { blossom } from './ornaments';
import { shadedPath } from './solids';
import {
  type Art,
  art,
  darker,
  drawEach,
  ellipse,
  group,
  lighter,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
} from './svg';

/** Colour and Chinese character of each kind of prayer: wealth, love and victory. */
const prayers = [
  { tint: '#e0a03c', sign: '财' },
  { tint: '#ee7f9c', sign: '缘' },
  { tint: '#5f9bd0', sign: '胜' },
] as const;

const STICKS = [-64, -44, -24, 0, 22, 44, 62] as const;

/** Tube of fortune sticks for a prayer (1 to 3), 240 x 320. One stick is higher than the others. */
export function fortuneSticks(prayer: number): Art {
  const { sign, tint } = prayers[(prayer + prayers.length - 1) % prayers.length]!;
  const stick = (x: number, i: number): string => {
    const top = i === 4 ? -162 : -122 - (i % 3) * 10;
    return group(
      rect(-9, top, 18, 190, 8, verticalGradient('#fff0c8', '#d9a45c'), stroke('#8c5a34', 2)) +
        rect(-9, top, 18, 26, 8, i === 4 ? '#e0363f' : tint),
      { x: 120 + x * 0.9, y: 168, turn: x / 5 },
    );
  };
  return art(
    240,
    320,
    ellipse(120, 304, 92, 12, '#4a274040') +
      drawEach(STICKS, stick) +
      shadedPath('M40 124Q120 148 200 124L188 296Q120 314 52 296Z', tint, 100) +
      ellipse(120, 126, 80, 14, 'none', stroke(darker(tint, 0.35), 4)) +
      line('M46 164Q120 186 194 164M54 270Q120 288 186 270', '#fff3cc', 7) +
      rect(84, 186, 72, 72, 16, verticalGradient('#fffdf4', '#ffe8c4'), stroke(darker(tint, 0.3), 3)) +
      svgText(sign, 48, 120, 240, `fill="${darker(tint, 0.45)}"`) +
      blossom(60, 172, 15, lighter(tint, 0.7)) +
      blossom(182, 172, 15, lighter(tint, 0.7)),
  );
}

const results = ['上上签', '上签', '中上签', '中签', '中平签', '小签'] as const;

/** Hanging scroll with the result of a prayer, 220 x 96. Rank 1 is the best. */
export const fortuneResultLabel = (rank: number): Art =>
  art(
    220,
    96,
    path('M14 14H206L196 48L206 82H14L24 48Z', verticalGradient('#f2505a', '#b93a4c'), stroke('#ffe0a0', 4)) +
      svgText(results[(rank + results.length - 1) % results.length]!, 46, 110, 65, 'fill="#fff3cc"'),
  );
