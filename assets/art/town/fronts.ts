/*
 * Draws the lower storey of a city house in several styles that share one signature, so any of
 * them can be paired with any roof. Each style adds up walls, openings and decorations from back
 * to front and leaves out the arguments it has no use for. Positions are fixed for a house centred
 * at x 180, and lower edges are often measured from `floor`, so the doorstep can't be moved in one
 * style alone.
 */
import { type IconName, iconArt } from '../icons';
import { awning, door, floor, flowerBox, lantern, pane, pottedBush, rimStroke, wall } from '../shops/parts';
import {
  circle,
  darker,
  drawEach,
  ellipse,
  group,
  horizontalGradient,
  lighter,
  line,
  path,
  rect,
  stroke,
  verticalGradient,
} from '../svg';

/** Draws the ground floor of a city house, from y 214 down to the doorstep. */
export type Front = (wall: string, cloth: string, goods: readonly IconName[]) => string;

/**
 * Icons shrink to 0.4, about 40 wide, and stand 34 apart, so their boxes overlap slightly. Three
 * goods from 72 start at 72, 106 and 140. An empty list draws nothing.
 */
const shelf = (x: number, y: number, goods: readonly IconName[]): string =>
  drawEach(goods, (name, i) => group(iconArt(name).body, { x: x + i * 34, y, scale: 0.4 }));

/**
 * `x` is the middle of the column. The two pale blocks come after the shaft to cover its ends, and
 * the sideways gradient from light to dark makes it look round.
 */
const column = (x: number, tint: string): string =>
  rect(
    x - 9,
    224,
    18,
    floor - 234,
    4,
    horizontalGradient(lighter(tint, 0.4), tint, darker(tint, 0.2)),
    rimStroke(tint, 2),
  ) +
  rect(x - 14, 216, 28, 14, 4, '#ffe3b0', rimStroke('#dba06a', 2)) +
  rect(x - 14, floor - 20, 28, 14, 4, '#ffe3b0', rimStroke('#dba06a', 2));

/** Ground floors of city houses, to be combined with a roof from `roofs` */
export const fronts = {
  /** Door and windows between columns. */
  hall: (tint, cloth) =>
    wall(46, 214, 268, tint) +
    drawEach([78, 238], (x) => pane(x, 280, 46, 84, darker(cloth, 0.1))) +
    door(142, 76, 128, cloth) +
    drawEach([52, 132, 228, 308], (x) => column(x, cloth)) +
    lantern(96, 234, 0.9) +
    lantern(264, 234, 0.9),

  /** Shop window with goods, under an awning. */
  shop: (tint, cloth, goods) =>
    wall(46, 214, 268, tint) +
    pane(66, 300, 112, 76, '#fff6e8') +
    shelf(72, 334, goods) +
    door(206, 64, 112, cloth) +
    awning(40, 244, 280, 38, cloth, 11) +
    flowerBox(66, 386, 110, lighter(cloth, 0.4)),

  /** Wide open gate for vehicles and animals. The first of the `goods` is visible inside. */
  gate: (tint, cloth, goods) => {
    // The same outline is used twice, once filled with a broad pale edge and once as a thin
    // coloured line on top, so both stay aligned. It spans x 92 to 268, and the open door leaves
    // are hinged on those two edges.
    const arch = `M92 ${floor - 6}V310Q92 246 180 244Q268 246 268 310V${floor - 6}Z`;
    return (
      wall(46, 214, 268, tint) +
      path(arch, verticalGradient('#7a4a4a', '#c08a66'), stroke('#fff3e0', 8)) +
      path(arch, 'none', rimStroke(cloth, 3)) +
      (goods[0] ? group(iconArt(goods[0]).body, { x: 122, y: 296, scale: 1.16 }) : '') +
      path(
        'M92 308V418L64 424V318ZM268 308V418L296 424V318Z',
        verticalGradient(lighter(cloth, 0.2), cloth),
        rimStroke(cloth, 2.5),
      ) +
      lantern(70, 250, 0.9) +
      lantern(290, 250, 0.9)
    );
  },

  /** Row of three market stalls. */
  stalls: (_, cloth, goods) =>
    drawEach([40, 146, 252], (x, i) => {
      // The middle stall gets cream and the outer ones `cloth`, the same rule as in the `canvas`
      // roof. The value only decides the awning: `cloth` outside, yellow in the middle. If `cloth`
      // were that same cream, the middle awning would take it too.
      const own = i % 2 ? '#fff3e0' : cloth;
      // Undefined when there are fewer goods than stalls; that stall then stays empty. Goods after
      // the third aren't shown.
      const goodsHere = goods[i];
      return (
        rect(x, 222, 68, 110, 2, verticalGradient('#8a5a5a', '#c99a7c')) +
        (goodsHere ? group(iconArt(goodsHere).body, { x: x + 4, y: 262, scale: 0.6 }) : '') +
        rect(x - 8, 330, 84, floor - 336, 6, verticalGradient('#ffe3c8', '#dba57c'), rimStroke('#c98a5a')) +
        line(`M${x} 352H${x + 68}M${x} 376H${x + 68}`, '#c98a5a', 2.4) +
        awning(x - 14, 214, 96, 34, own === cloth ? cloth : '#fbb437', 5)
      );
    }),

  /** Shrine with an incense burner in front of its door. */
  shrine: (tint, cloth) =>
    wall(62, 214, 236, tint) +
    drawEach([86, 230], (x) => pane(x, 284, 42, 78, darker(cloth, 0.12))) +
    door(146, 68, 122, cloth) +
    drawEach([70, 290], (x) => column(x, cloth)) +
    drawEach([106, 254], (x) => lantern(x, 244)) +
    ellipse(180, floor - 10, 56, 9, '#4a274030') +
    path('M146 386H214L204 414H156Z', verticalGradient('#f2c46a', '#b9803a'), rimStroke('#b9803a', 2.5)) +
    line('M166 386V362M180 386V354M194 386V362', '#b9474c', 3.4) +
    drawEach([166, 180, 194], (x, i) => circle(x, i === 1 ? 352 : 360, 3.4, '#ffb05a')),
} as const satisfies Record<string, Front>;

/**
 * The bushes stand 148 to either side of the middle at x 180. `houseArt` adds them last, so they
 * are in front of the house.
 */
export const pottedBushes = (tint: string): string => pottedBush(32, 0.85, tint) + pottedBush(328, 0.85, tint);
