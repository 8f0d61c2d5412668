/*
 * Draws goods and supplies as SVG markup, back parts first. `sack` inserts its mark unchanged, so
 * the mark must already be placed in the 100 x 100 frame, around (50, 66). Pieces that lie at an
 * angle are drawn around the origin and then turned and moved by `group`, so they turn about their
 * own centre; the fish in `petFood` work this way, and the packet painted after them hides their
 * lower ends. In `rawSilk` the formula `y * 1.36 - 18` spreads the rows 34, 50 and 66 to about 28,
 * 50 and 72.
 */
import { motifs } from '../motifs';
import {
  coral,
  cream,
  gold,
  goldLeaf,
  shadedEllipse,
  shadedLine,
  shadedPath,
  shadedRect,
  shine,
  steel,
  wood,
} from '../solids';
import { drawEach, drawMany, ellipse, group, lighter, line, path, rect, stroke } from '../svg';
import { sign } from './marks';

/** Sack, tied at the neck, with a symbol of its contents. */
const sack = (tint: string, mark: string): string =>
  shadedPath('M34 30Q22 14 34 12Q50 18 66 12Q78 14 66 30Z', tint) +
  shadedPath('M34 30H66Q92 48 88 78Q86 92 50 92Q14 92 12 78Q8 48 34 30Z', tint) +
  shadedLine('M32 30Q50 36 68 30', coral, 4.4) +
  mark +
  shine('M21 62Q23 50 32 42', 4);

/**
 * Takes the top left corner, not the centre. The height is fixed at 26, which is also the distance
 * between the rows of `stoneBlocks` at y = 14, 40 and 66, so the rows touch without a gap; a new
 * height needs new rows. The two scratches are measured from opposite edges and thus follow the
 * width: `stone(30, 14, 42, ...)` spans x = 30 to 72, with one scratch from 38 to 47 at y = 23 and
 * the other from 56 to 63 at y = 31.
 */
const stone = (x: number, y: number, width: number, tint: string): string =>
  shadedRect(x, y, width, 26, 4, tint) +
  line(`M${x + 8} ${y + 9}h9M${x + width - 16} ${y + 17}h7`, lighter(tint, 0.55), 2.6);

/** Building materials, trade goods, and supplies for the farm and for pets. */
export const materials = {
  bricksAndBeams:
    group(shadedRect(-44, -7, 88, 14, 4, wood) + shadedEllipse(-41, 0, 5, 6.4, '#f3cf9a'), {
      x: 50,
      y: 28,
      turn: -10,
    }) +
    group(shadedRect(-44, -7, 88, 14, 4, '#d99a64') + shadedEllipse(-41, 0, 5, 6.4, '#f3cf9a'), {
      x: 50,
      y: 42,
      turn: -4,
    }) +
    drawEach([12, 51], (x) => shadedRect(x, 50, 37, 19, 3, '#e27a62')) +
    drawEach([6, 38, 70], (x) => shadedRect(x, 71, x === 38 ? 30 : 26, 19, 3, '#e27a62')),
  stoneBlocks:
    stone(30, 14, 42, '#b4bfd2') +
    stone(10, 40, 38, '#a3b0c6') +
    stone(50, 40, 40, '#bcc6d6') +
    stone(4, 66, 44, '#b4bfd2') +
    stone(50, 66, 46, '#a3b0c6'),
  /** Twisted skeins of raw silk. */
  rawSilk: drawEach([34, 50, 66], (y, i) =>
    group(
      shadedPath(
        'M-40 0Q-44 -13 -28 -13Q0 -4 28 -13Q44 -13 40 0Q44 13 28 13Q0 4 -28 13Q-44 13 -40 0Z',
        i === 1 ? '#fff3dc' : '#f6e3c0',
        26,
      ) +
        line('M-30 -7Q0 2 30 -7M-32 0H32M-30 7Q0 -2 30 7', '#dcb988', 1.8) +
        shadedRect(-7, -10, 14, 20, 3, coral),
      { x: 50, y: y * 1.36 - 18, turn: i % 2 ? 4 : -4 },
    ),
  ),
  /** Roll of brocade with a cloud pattern. */
  brocade:
    shadedPath('M14 34H82V80Q66 90 50 81T14 84Z', '#e06a92') +
    line('M18 78Q34 70 50 75T80 74', goldLeaf, 4) +
    group(motifs.cloud('#ffd98a'), { x: 34, y: 58, scale: 0.62 }) +
    group(motifs.cloud('#ffd98a'), { x: 65, y: 60, scale: 0.62 }) +
    shadedRect(8, 12, 78, 30, 13, '#ec7fa4') +
    shadedEllipse(84, 27, 9, 15, '#c94f7c') +
    shadedEllipse(84, 27, 4.4, 8, cream) +
    shadedRect(30, 11, 11, 32, 3, gold),
  /** Tray with heaps of spices. */
  spices:
    shadedPath('M12 60Q20 30 34 30Q46 36 48 60Z', '#d9683c', 30) +
    shadedPath('M52 60Q56 32 68 30Q80 36 88 60Z', '#8fb35a', 30) +
    shadedPath('M28 62Q36 20 50 18Q64 20 72 62Z', '#f5b53c', 40) +
    group(shadedRect(-5, -22, 10, 44, 4, '#a9643c') + line('M0 -16V16', '#e0a070', 2.4), { x: 78, y: 36, turn: 32 }) +
    shadedPath('M6 58H94Q90 84 68 88H32Q10 84 6 58Z', wood) +
    line('M14 66Q50 78 86 66', lighter(wood, 0.5), 3),
  /** Brick of pressed tea in a paper wrapper. */
  teaBrick:
    shadedRect(10, 24, 80, 58, 6, '#8a6a44') +
    path('M14 30H86M14 44H86M14 58H86M14 72H86', 'none', stroke('#6d5030', 1.8)) +
    shadedPath('M28 20H74V86H28Z', '#f6e3bd') +
    rect(35, 32, 32, 40, 3, 'none', stroke('#4fa06a', 2.6)) +
    sign('leaf', 51, 52, 32) +
    shadedLine('M8 53H30M72 53H92', coral, 3.4),
  ash: sack(
    '#b0a4a0',
    ellipse(50, 66, 21, 17, '#f4ede6') + drawMany(3, (i) => ellipse(42 + i * 8, 70 - (i % 2) * 10, 5, 3.6, '#9a8e8c')),
  ),
  bloomFeed: sack('#8fc47c', ellipse(50, 66, 22, 18, '#fffaf0') + sign('flower', 50, 66, 34)),
  petFood:
    group(sign('fish', 0, 0, 40, steel), { x: 36, y: 20, turn: 62 }) +
    group(sign('fish', 0, 0, 40, '#f2a07a'), { x: 62, y: 20, turn: 112 }) +
    shadedPath('M16 34Q50 44 84 34L88 84Q50 96 12 84Z', '#f0a24e') +
    path('M16 35Q50 45 84 35L85 44Q50 54 15 44Z', '#fff0d2') +
    ellipse(50, 68, 23, 19, '#fffaf0') +
    sign('paw', 50, 67, 32, coral),
} as const;
