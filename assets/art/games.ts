import { blossom } from './ornaments';
import { rimStroke } from './shops/parts';
import { coral, gold, lilac, mint, shadedCircle, shadedLine, shadedPath, shadedRect, skyBlue } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  path,
  rect,
  verticalGradient,
  withAlpha,
} from './svg';

/** Back of a card in the card-flipping game ("flop"), 128 x 92: green in the first stage, lilac in the second. */
export function flopCardBack(stage: number): Art {
  const [tint, petal] = stage > 1 ? [lilac, '#fff1ee'] : [mint, '#fffaf0'];
  return art(
    128,
    92,
    shadedRect(4, 4, 120, 82, 16, tint) +
      line('M24 13H104Q114 13 114 23V67Q114 77 104 77H24Q14 77 14 67V23Q14 13 24 13Z', '#ffe7c0d0', 3) +
      blossom(64, 45, 27, petal, gold) +
      [26, 102].flatMap((x) => [25, 65].map((y) => circle(x, y, 5, '#ffe7c0'))).join(''),
  );
}

const WRAPS = [coral, skyBlue, mint];
const ribbon = (x: number, y: number, w: number, h: number): string =>
  rect(x, y, w, h, 0, verticalGradient(lighter(gold, 0.4), gold), rimStroke(gold, 2));

/** Lid or base of a gift box, 150 x 150, in one of three colours. */
export function giftBoxPart(colour: number, part: 'lid' | 'base'): Art {
  const tint = WRAPS.at((colour - 1) % WRAPS.length)!;
  const body =
    part === 'base'
      ? shadedRect(20, 66, 110, 76, 12, tint) + ribbon(66, 66, 18, 76)
      : shadedRect(12, 42, 126, 34, 10, lighter(tint, 0.18)) +
        ribbon(66, 42, 18, 34) +
        shadedPath('M75 42Q44 46 42 24Q48 8 75 38Z', gold, 30) +
        shadedPath('M75 42Q106 46 108 24Q102 8 75 38Z', gold, 30) +
        circle(75, 38, 9, lighter(gold, 0.4), rimStroke(gold, 2));
  return art(150, 150, body);
}

/** Pot of diamonds, 420 x 380. `fill` goes from 0 (empty) to 3 (heaped). */
export function treasurePot(fill: number): Art {
  const gem = (x: number, y: number, scale: number): string =>
    group(shadedPath('M20 0H60L80 26L40 74L0 26Z', skyBlue, 60) + line('M0 26H80M20 0L40 74L60 0', '#ffffffa0', 3), {
      x,
      y,
      scale,
    });
  const heap = [
    [150, 96, 0.9],
    [212, 92, 0.9],
    [96, 108, 0.8],
    [268, 106, 0.8],
    [126, 58, 0.9],
    [188, 46, 1],
    [246, 60, 0.85],
    [162, 12, 0.85],
    [214, 10, 0.8],
  ] as const;
  const shown = heap.slice(0, [0, 4, 7, 9][fill] ?? 9);
  const bowl = 'M62 140Q210 190 358 140Q398 214 350 286Q300 340 210 340Q120 340 70 286Q22 214 62 140Z';
  const scroll = (i: number): string => `M${22 + i * 46} 196q4 -18 20 -14t8 22q-8 8 -14 0q-2 -8 6 -8`;
  const ring = (x: number): string =>
    shadedLine(`M${x} 206a20 24 0 1 0 0.1 0`, gold, 8) + shadedCircle(x, 204, 11, lighter(gold, 0.2));
  return art(
    420,
    380,
    path('M70 130Q210 96 350 130Q210 176 70 130Z', darker(gold, 0.5), rimStroke(gold, 3)) +
      shown
        .map(([x, y, scale]) => gem(x, y, scale))
        .reverse()
        .join('') +
      shadedPath('M120 326L104 372H142L160 334ZM300 326L316 372H278L260 334Z', gold, 40) +
      shadedPath(bowl, gold, 160) +
      clip(
        path(bowl, '#000'),
        line('M40 176Q210 226 380 176M40 286Q210 332 380 286', darker(gold, 0.34), 4) +
          line(drawMany(8, scroll), withAlpha(darker(gold, 0.4), 0.6), 4) +
          path('M330 120Q384 220 250 350H420V120Z', withAlpha(darker(gold, 0.6), 0.2)) +
          line('M78 196Q66 250 106 292', '#ffffffb0', 11),
      ) +
      ring(62) +
      ring(358) +
      shadedPath('M50 126Q210 184 370 126Q380 146 362 158Q210 208 58 158Q40 146 50 126Z', lighter(gold, 0.25), 40) +
      drawEach([104, 157, 210, 263, 316], (x, i) =>
        shadedCircle(x, 163 + [0, 12, 16, 12, 0][i]!, 7, i % 2 ? skyBlue : coral),
      ) +
      circle(210, 258, 56, verticalGradient('#fff3c8', '#ffd37a'), rimStroke(gold, 3)) +
      blossom(210, 258, 42, '#f79bb4', '#fff6d0'),
  );
}
