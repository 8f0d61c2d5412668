import { type IconName, iconArt } from '../icons';
import { blossom } from '../ornaments';
import type { ShopName } from '../shops';
import { shadedRect } from '../solids';
import { type Art, art, drawEach, group, lighter, path, stroke, verticalGradient } from '../svg';
import {
  bookcase,
  bookPile,
  clothesRail,
  giftTower,
  hatBoxes,
  jewelleryCase,
  ladder,
  mannequin,
  moonWindow,
  paperLantern,
  teaShelves,
  teaTable,
  treasureNiche,
} from './fittings';
import { chandelier, floorBoards, pottedPlant, rug, shelf, tallWindow, wallPaper } from './furniture';
import { sceneHeight } from './nature';

export const shopStyles: Record<ShopName, readonly [tint: string, wall: string, ...goods: IconName[]]> = {
  boutique: ['#e8808a', '#fbd0c8', 'dress', 'shoes', 'hanger'],
  jeweller: ['#9a7fdc', '#ded0f8', 'ring', 'necklace', 'diamond'],
  teahouse: ['#4f9f80', '#f6e0bc', 'tea', 'leaf', 'cake'],
  perfumery: ['#e58aa6', '#fcd8e2', 'perfume', 'flower', 'mirror'],
  patisserie: ['#62c39a', '#d2f0e0', 'cake', 'candy', 'fruit'],
  florist: ['#6cb870', '#e4f2cc', 'flower', 'bouquet', 'sprout'],
  bookshop: ['#6f93d0', '#f4cdb8', 'book', 'map', 'contract'],
  emporium: ['#e0a050', '#fbe6c6', 'gift', 'crown', 'silk'],
};

/** Colour of the furniture in all shops. Don't mix it with a shop's own colour: the result looks muddy. */
export const furnitureWood = '#d99a64';

/** Vertical position (y) at which the wall meets the floor. */
const FLOOR = 900;

interface Trade {
  readonly tint: string;
  readonly goods: readonly IconName[];
  /** SVG of the weather behind the window, such as rain or snow. May be empty. */
  readonly air: string;
}

const counter = (tint: string, goods: readonly IconName[]): string =>
  drawEach(goods, (name, i) => group(iconArt(name).body, { x: 236 + i * 102, y: FLOOR - 176, scale: 0.8 })) +
  shadedRect(206, FLOOR - 84, 338, 134, 12, furnitureWood) +
  shadedRect(190, FLOOR - 104, 370, 34, 10, '#fff3e0') +
  blossom(375, FLOOR - 12, 26, '#fff3dc');

const withShelves = ({ tint, goods, air }: Trade): string =>
  tallWindow(285, 350, 180, 380, tint, air) +
  group(shelf(0, 0, 210, goods, furnitureWood), { x: -22, y: 330, scale: 1.16 }) +
  group(shelf(0, 0, 210, goods.toReversed(), furnitureWood), { x: 530, y: 330, scale: 1.16 }) +
  chandelier(375, 210) +
  counter(tint, goods) +
  rug(375, 1230, 300, 96, lighter(tint, 0.2)) +
  pottedPlant(80, 1010, 1.5) +
  pottedPlant(670, 1010, 1.5);

/** Furniture of each shop. Shops that aren't listed get `withShelves`. */
const furnished: Partial<Record<ShopName, (trade: Trade) => string>> = {
  boutique: ({ tint, air }) =>
    tallWindow(275, 350, 200, 440, '#f3b6a8', air) +
    shadedRect(-20, 372, 232, 18, 5, '#e9b48a') +
    hatBoxes(62, 372, ['#a48be0', '#f7a1b5']) +
    hatBoxes(160, 372, ['#62b79c']) +
    shadedRect(540, 372, 232, 18, 5, '#e9b48a') +
    hatBoxes(606, 372, ['#fbc46a', '#8fc7dc']) +
    chandelier(375, 190) +
    clothesRail(-26, 560, 260, ['#a48be0', '#f6c46a', '#62b79c', '#ee7f86']) +
    mannequin(664, 950, '#7fb2e0') +
    mannequin(572, 1000, '#f08a9a') +
    rug(375, 1240, 300, 96, lighter(tint, 0.2)) +
    hatBoxes(84, 1330, ['#f2807a', '#8fc7dc', '#fbc46a']) +
    group(iconArt('silk').body, { x: 560, y: 1180, scale: 1.7 }),

  bookshop: ({ tint, air }) =>
    tallWindow(275, 330, 200, 460, tint, air) +
    bookcase(-16, 184, 6, 'fairy tales') +
    bookcase(556, 184, 6, 'travels') +
    ladder(580, 1010, 700) +
    paperLantern(250, 250, '书') +
    paperLantern(500, 250, '香') +
    rug(375, 1240, 300, 96, lighter(tint, 0.2)) +
    bookPile(96, 1060) +
    bookPile(80, 1330) +
    bookPile(662, 1290),

  teahouse: ({ tint, air }) =>
    moonWindow(375, 560, 172, air) +
    teaShelves(-24, 330, 4) +
    teaShelves(558, 330, 4) +
    paperLantern(196, 236, '清') +
    paperLantern(375, 190, '茶') +
    paperLantern(554, 236, '香') +
    teaTable(375, 1190, tint),

  jeweller: ({ tint, goods, air }) =>
    treasureNiche(375, 560, tint, 'diamond') +
    jewelleryCase(-24, 350, tint, goods) +
    jewelleryCase(558, 350, tint, goods.toReversed()) +
    chandelier(375, 150) +
    rug(375, 1230, 300, 96, tint) +
    pottedPlant(90, 1100, 1.5) +
    pottedPlant(660, 1100, 1.5),

  emporium: () =>
    treasureNiche(375, 560, '#d9606a', 'crown') +
    path('M265 900H485L640 1624H110Z', verticalGradient('#d9505c', '#ee7f7a'), stroke('#fbd08a', 12)) +
    giftTower(96, 980, 'left') +
    giftTower(654, 980, 'right') +
    chandelier(375, 150) +
    group(iconArt('chest').body, { x: -20, y: 1130, scale: 1.8 }) +
    group(iconArt('silk').body, { x: 590, y: 1130, scale: 1.8 }),
};

/** Interior of a shop, 750 wide. `air` is an SVG of the weather behind the window. */
export function shopInterior(name: ShopName, air = ''): Art {
  const [tint, paper, ...goods] = shopStyles[name];
  return art(
    750,
    sceneHeight,
    wallPaper(750, FLOOR, paper) +
      floorBoards(750, FLOOR, '#ebb98c') +
      (furnished[name] ?? withShelves)({ tint, goods, air }),
  );
}
