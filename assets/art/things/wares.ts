/*
 * Builds each picture as a string of SVG markup, drawn in a square of roughly 100 by 100 units. An
 * entry joins the output of the drawing helpers with `+`, and SVG paints in document order, so a
 * later term lies on top of an earlier one and moving a term changes what is hidden. The entries
 * are plain strings, not functions, so they are all put together once, when the module loads. That
 * is why the small shape helpers have to stand above the table: its entries call them at once.
 */
import { motifs } from '../motifs';
import { blossom } from '../ornaments';
import {
  coral,
  gold,
  goldLeaf,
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
import {
  circle,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
} from '../svg';

/**
 * Beads are 13.2 wide and 10 high. The rods of the abacus are 13 apart and its rows about 10
 * apart, so neighbouring beads just touch. A larger radius here needs wider steps there.
 */
const bead = (x: number, y: number, tint: string): string => shadedEllipse(x, y, 6.6, 5, tint);

/**
 * Drawn upright around its own origin, with the handle from y -34 to 10 and the tip of the hair at
 * -58, then turned and moved to `x`, 56. The turn is around a point near the lower end of the
 * handle, so the brushes fan out at the top. The handles end near y 66, below the rim of the pot
 * at 48, and stay hidden only because the pot is drawn after them.
 */
const brush = (x: number, turn: number, tint: string): string =>
  group(
    shadedRect(-3.4, -34, 6.8, 44, 3, tint) +
      shadedRect(-4.6, -38, 9.2, 7, 2, gold) +
      shadedPath('M-5 -38Q-6 -50 0 -58Q6 -50 5 -38Z', '#fff0d8', 10),
    { x, y: 56, turn },
  );

/**
 * The default radius also serves the `pearls` list, which passes `r` on without a default of its
 * own: a row with only two numbers would get 6.4. Rows that give a radius keep it, as in 5 for the
 * topmost pearls.
 */
const pearl = (x: number, y: number, r = 6.4): string => shadedCircle(x, y, r, '#f6ead9');

import { sign } from './marks';

/** Pictures of household goods, jewellery, incense and a key, by the item's icon name. */
export const wares = {
  abacus:
    shadedRect(6, 18, 88, 66, 8, wood) +
    rect(13, 25, 74, 52, 3, '#fff3dc') +
    drawEach([24, 37, 50, 63, 76], (x, i) => {
      // 1 for the second and fourth rod, 0 for the others; it varies the bead positions. With 0
      // the gold bead is at y 31 and the coral ones at 52, 62 and 72. With 1 the gold bead is at
      // 38, against the crossbar, and the coral ones are at 52, 61 and 71. The crossbar covers y
      // 41 to 47 and is drawn after the beads, so it hides the lower edge of a gold bead at 38.
      const lifted = i % 2;
      return (
        line(`M${x} 26V76`, '#b9803e', 2.6) +
        bead(x, lifted ? 38 : 31, gold) +
        drawMany(3, (row) =>
          bead(x, (row < lifted ? 52 : 50 + (lifted ? 0 : 2)) + row * 10 - (lifted && row ? -1 : 0), coral),
        )
      );
    }) +
    shadedRect(12, 41, 76, 6, 2, wood) +
    shine('M12 30V44', 3),
  brushPot:
    brush(38, -16, '#e2574f') +
    brush(62, 16, '#4fa98c') +
    brush(50, 1, '#b9803e') +
    shadedPath('M24 48Q50 56 76 48L73 86Q50 96 27 86Z', '#f4f8ff') +
    ellipse(50, 48, 26, 6, '#5d6fb0', stroke('#4a5a96', 2.6)) +
    path('M27 80Q50 90 74 80L73 86Q50 95 27 86Z', '#6f8fd8') +
    group(motifs.lotus('#6f8fd8'), { x: 50, y: 70, scale: 0.62 }),
  roundFan:
    shadedRect(46.5, 64, 7, 32, 3, wood) +
    shadedCircle(50, 38, 33, '#e8637f') +
    circle(50, 38, 27, verticalGradient('#fffdf6', '#ffe9e4'), stroke(goldLeaf, 2.4)) +
    line('M28 52Q42 46 52 34T70 20', '#8a5a44', 3.4) +
    blossom(46, 40, 12, '#f0759c', '#fff0c0') +
    blossom(62, 27, 9, '#f58fb0', '#fff0c0') +
    blossom(34, 52, 7, '#f58fb0', '#fff0c0') +
    shadedCircle(50, 71, 5, gold) +
    line('M54 92Q64 90 66 97', '#d8433f', 3),
  pearls:
    drawEach(
      [
        [15, 14, 5],
        [16, 27, 5.4],
        [21, 39, 6],
        [29, 50, 6.6],
        [85, 14, 5],
        [84, 27, 5.4],
        [79, 39, 6],
        [71, 50, 6.6],
        [39, 58, 7.2],
        [61, 58, 7.2],
      ],
      ([x = 0, y = 0, r]) => pearl(x, y, r),
    ) +
    pearl(50, 61, 8) +
    shadedRect(46, 68, 8, 7, 2, gold) +
    shadedPath('M50 74Q62 86 50 96Q38 86 50 74Z', rosePink, 18),
  bronzeMirror:
    shadedPath('M30 70L22 92H78L70 70Z', wood, 20) +
    drawMany(8, (i) => group(shadedCircle(0, -29, 12.5, gold), { x: 50, y: 42, turn: i * 45 })) +
    shadedCircle(50, 42, 31, gold) +
    circle(50, 42, 24, verticalGradient('#eefaff', '#a4d4f0'), stroke('#b9803e', 2.4)) +
    line('M38 48L54 30M46 54L62 37', '#ffffffd8', 5) +
    shadedRect(24, 74, 52, 6, 3, goldLeaf),
  phoenixCrown:
    shadedLine('M12 56Q8 74 14 88M88 56Q92 74 86 88', gold, 3) +
    pearl(14, 91, 5) +
    pearl(86, 91, 5) +
    shadedPath('M10 72Q6 40 26 36Q30 14 50 8Q70 14 74 36Q94 40 90 72Q50 88 10 72Z', '#3f9cc0') +
    shadedPath('M50 8Q62 20 58 34Q72 30 80 44Q66 46 60 52H40Q34 46 20 44Q28 30 42 34Q38 20 50 8Z', gold, 30) +
    shadedCircle(50, 40, 9, '#e2445c') +
    drawEach([24, 37, 63, 76], (x) => shadedCircle(x, 60 + Math.abs(50 - x) * -0.08, 5.6, x % 2 ? '#e2445c' : mint)) +
    line('M12 72Q50 88 88 72', '#fff0c0', 4) +
    drawMany(
      5,
      (i) =>
        line(`M${30 + i * 10} ${79 + (i % 4 ? 1.5 : 0)}V${88 + (i % 2) * 4}`, '#e0a04e', 2.6) +
        pearl(30 + i * 10, 90 + (i % 2) * 4, 4),
    ),
  chaise:
    shadedPath('M8 30Q8 20 18 20Q28 20 28 32V58H8Z', lilac) +
    shadedPath('M26 44Q44 28 66 36Q80 40 92 58H26Z', lighter(lilac, 0.15)) +
    shadedRect(8, 54, 86, 20, 9, lighter(lilac, 0.3)) +
    shadedLine('M30 46Q46 33 66 39', goldLeaf, 2.6) +
    shadedEllipse(34, 50, 14, 9, rosePink) +
    shadedRect(8, 72, 86, 8, 3, wood) +
    shadedPath('M14 80H22L18 92H12ZM80 80H88L90 92H84Z', wood, 10),
  /** Burner with incense sticks, offered to the flower gods. */
  incense:
    line('M38 34Q30 24 38 16T36 4M50 26Q42 16 50 8M62 34Q70 24 62 16T64 4', '#ffffffd8', 4) +
    drawEach(
      [38, 50, 62],
      (x, i) => line(`M${x} ${i === 1 ? 30 : 38}V62`, '#c4573c', 4.6) + circle(x, i === 1 ? 30 : 38, 3.4, '#ffb02e'),
    ) +
    shadedLine('M16 62Q8 50 20 48M84 62Q92 50 80 48', gold, 5) +
    shadedPath('M14 58H86Q88 84 68 86H32Q12 84 14 58Z', gold) +
    ellipse(50, 58, 34, 6, '#8a5a3c') +
    shadedPath('M30 84H40L36 96H28ZM60 84H70L72 96H64Z', gold, 12) +
    group(motifs.cloud(coral), { x: 50, y: 73, scale: 0.62 }),
  /** Incense burner with a lid. */
  calmingIncense:
    line('M50 34Q40 24 50 16T48 3', '#ffffffe0', 4.6) +
    line('M60 30Q68 22 62 14', '#ffffffb0', 3.6) +
    shadedPath('M22 58Q24 32 50 32Q76 32 78 58Z', lilac) +
    drawEach([38, 50, 62], (x) => shadedPath(`M${x} 40Q${x + 5} 46 ${x} 52Q${x - 5} 46 ${x} 40Z`, '#5b4a8c', 8)) +
    shadedCircle(50, 31, 5, gold) +
    shadedRect(16, 55, 68, 8, 4, gold) +
    shadedPath('M18 62H82Q80 84 62 86H38Q20 84 18 62Z', lighter(lilac, 0.2)) +
    group(motifs.lotus(rosePink), { x: 50, y: 74, scale: 0.6 }) +
    shadedRect(34, 86, 32, 7, 3, gold),
  /** Key with a paw print on its handle. */
  petKey:
    shadedRect(45, 48, 10, 46, 4, gold) +
    shadedRect(54, 72, 17, 8, 3, gold) +
    shadedRect(54, 84, 12, 8, 3, gold) +
    shadedCircle(50, 32, 27, gold) +
    shadedCircle(50, 32, 20, '#fff3dc') +
    sign('paw', 50, 32, 30, coral),
} as const;
