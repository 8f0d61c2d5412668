import { blossom } from '../ornaments';
import { shopStyles } from '../scenes/rooms';
import type { ShopName } from '../shops';
import {
  type Art,
  art,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  mirrored,
  mix,
  path,
  scaledArt,
  shadowColour,
  stroke,
  withAlpha,
} from '../svg';
import { type BoothPictureName, booth, boothPictures } from './booth';
import { counter, foldingScreen, rack, shelf } from './cases';
import { finishes } from './finish';
import { floorPatch, isoPoint } from './iso';
import type { DrawFurniture } from './make';
import { bench, desk, round, stool, table } from './tables';
import type { WareName } from './wares';

const rug: DrawFurniture = ({ cloth, trim }) => {
  const [columns, rows] = [7, 6];
  const woven = (column: number, row: number, size: number, tint: string, heart: string): string => {
    const [x, y] = isoPoint(column, row);
    return `<g transform="translate(${x} ${y}) scale(1 0.5)">${blossom(0, 0, size, tint, heart)}</g>`;
  };
  const fringe = (row: number, reach: number): string =>
    drawMany(27, (i) => {
      const column = 0.3 + i * 0.246;
      return `M${isoPoint(column, row).join(' ')}L${isoPoint(column, row + reach).join(' ')}`;
    });
  const tints = ['#fff6e4', lighter(cloth, 0.5)] as const;
  const border =
    drawMany(7, (i) => drawEach([0.98, rows - 0.98], (row) => woven(0.98 + i * 0.84, row, 11, tints[i % 2]!, trim))) +
    drawMany(4, (i) =>
      drawEach([0.98, columns - 0.98], (column) => woven(column, 1.79 + i * 0.807, 11, tints[(i + 1) % 2]!, trim)),
    );
  return art(
    (columns + rows) * 32,
    (columns + rows) * 16,
    group(
      line(fringe(0.3, -0.24) + fringe(rows - 0.3, 0.24), '#ffe9c4', 3) +
        path(
          floorPatch(0.14, 0.26, columns - 0.28, rows - 0.52),
          cloth,
          stroke(mix(cloth, shadowColour(cloth), 0.6), 3),
        ) +
        path(floorPatch(0.42, 0.54, columns - 0.84, rows - 1.08), 'none', stroke('#fff3dc', 2.4)) +
        border +
        path(floorPatch(1.44, 1.44, columns - 2.88, rows - 2.88), lighter(cloth, 0.5), stroke(trim, 4)) +
        path(floorPatch(1.66, 1.66, columns - 3.32, rows - 3.32), 'none', stroke(withAlpha(cloth, 0.7), 2)) +
        drawEach([1.98, columns - 1.98], (column) =>
          drawEach([1.98, rows - 1.98], (row) => woven(column, row, 17, lighter(cloth, 0.16), '#fff6e4')),
        ) +
        woven(columns / 2, rows / 2, 60, lighter(cloth, 0.12), '#fff6e4') +
        woven(columns / 2, rows / 2, 42, '#fff6e4', trim),
      { x: rows * 32 },
    ),
  );
};

const forms: Readonly<Record<string, DrawFurniture>> = {
  counter,
  desk,
  table,
  round,
  bench,
  stool,
  rack,
  shelf,
  screen: foldingScreen,
  rug,
};

type Goods = readonly [WareName, ...WareName[]];

/** Goods on furniture, for each shop and each corner in a shop. Cloth on the furniture has the colour of `shop`. */
const corners: Readonly<Record<string, readonly [shop: ShopName, ...Goods]>> = {
  boutique: ['boutique', 'hat', 'shoes', 'bag', 'folded'],
  skirts: ['boutique', 'skirt', 'folded', 'spool'],
  cloaks: ['boutique', 'cloak', 'hat', 'shoes'],
  dresses: ['boutique', 'dress', 'shoes', 'bag'],
  jeweller: ['jeweller', 'necklace', 'ring', 'glass'],
  mirrors: ['jeweller', 'glass', 'ring', 'necklace'],
  tea: ['jeweller', 'teapot', 'tea'],
  chess: ['jeweller', 'chess', 'tea'],
  teahouse: ['teahouse', 'teapot', 'pastries', 'tin'],
  perfumery: ['perfumery', 'censer', 'perfume', 'petals'],
  incense: ['perfumery', 'mortar', 'herbs', 'censer'],
  essences: ['perfumery', 'potion', 'perfume', 'petals'],
  petals: ['perfumery', 'vase', 'perfume', 'petals'],
  patisserie: ['patisserie', 'pastries', 'icing', 'bread'],
  baking: ['patisserie', 'oven', 'dough', 'bread'],
  icing: ['patisserie', 'icing', 'pastries', 'lollies'],
  sweets: ['patisserie', 'sweets', 'lollies', 'candy'],
  florist: ['florist', 'vase', 'bouquet', 'orchid'],
  buckets: ['florist', 'bucket', 'vase', 'bucket'],
  pots: ['florist', 'cactus', 'orchid', 'sprout'],
  bookshop: ['bookshop', 'books', 'brushes', 'album'],
  scrolls: ['bookshop', 'scrolls', 'album', 'scrolls'],
  painting: ['bookshop', 'easel', 'brushes', 'scrolls'],
  emporium: ['emporium', 'vessel', 'gift', 'tin'],
  cloth: ['emporium', 'bolts', 'folded', 'bolts'],
  lanterns: ['emporium', 'lantern', 'lotusLamp', 'lantern'],
  porcelain: ['emporium', 'vessel', 'plates', 'bowls'],
  toys: ['emporium', 'kitten', 'pinwheel', 'drum'],
  spices: ['emporium', 'pepper', 'herbs', 'turmeric'],
  umbrellas: ['emporium', 'parasol', 'furled', 'parasol'],
  southern: ['emporium', 'oranges', 'tin', 'lychees'],
  northern: ['emporium', 'dates', 'ginseng', 'walnuts'],
  nuts: ['emporium', 'walnuts', 'raisins', 'dates'],
};

/**
 * Draws furniture by name: "shelf-2-lanterns" is a shelf of fineness 2 with the goods of the corner "lanterns".
 * "booth-1-moon" has the wall picture "moon". "-turned" at the end mirrors furniture, "-busy" shows it in use.
 */
export function furniture(name: string): Art {
  const [form = '', fineness = '1', corner = '', ...more] = name.split('-');
  const fine = Math.min(Math.max(Number(fineness) || 1, 1), finishes.length);
  const view = corner in boothPictures ? (corner as BoothPictureName) : undefined;
  const [shop, ...goods] = corners[view ? 'teahouse' : corner] ?? corners.emporium!;
  const draw = form === 'booth' ? booth(view ?? 'plum') : (forms[form] ?? desk);
  const piece = draw({
    ...finishes[fine - 1]!,
    cloth: shopStyles[shop][0],
    fineness: fine,
    goods,
    busy: more.includes('busy'),
  });
  // Rooms show furniture at this scale.
  return scaledArt(1.35, more.includes('turned') ? mirrored(piece) : piece);
}

/** Furniture in the list of things to buy, scaled to fit 228 x 221. */
export function furnitureIcon(name: string): Art {
  const [width, height] = [228, 221];
  const piece = furniture(name);
  const scale = Math.min(width / piece.width, height / piece.height);
  return art(
    width,
    height,
    group(piece.body, { x: (width - piece.width * scale) / 2, y: height - piece.height * scale, scale }),
  );
}
