import { type IconName, iconArt } from '../icons';
import { awningCloth, blossom } from '../ornaments';
import type { ShopName } from '../shops';
import { type Art, art, circle, darker, each, group, lighter, mix, rect, stroke, vertical } from '../svg';
import { chandelier, floorBoards, potted, rug, shelf, wallPaper } from './furniture';
import { sceneHeight } from './nature';

export const trades: Record<ShopName, readonly [tint: string, wall: string, ...goods: IconName[]]> = {
  boutique: ['#e8808a', '#fbd0c8', 'dress', 'shoes', 'hanger'],
  jeweller: ['#9a7fdc', '#ded0f8', 'ring', 'necklace', 'diamond'],
  teahouse: ['#4f9f80', '#f6e0bc', 'tea', 'leaf', 'cake'],
  perfumery: ['#e58aa6', '#fcd8e2', 'perfume', 'flower', 'mirror'],
  patisserie: ['#62c39a', '#d2f0e0', 'cake', 'candy', 'fruit'],
  florist: ['#6cb870', '#e4f2cc', 'flower', 'bouquet', 'sprout'],
  bookshop: ['#6f93d0', '#f4cdb8', 'book', 'map', 'contract'],
  emporium: ['#e0a050', '#fbe6c6', 'gift', 'crown', 'silk'],
};

/** Inside one of the shops: shelves, counter and a wide floor for customers. */
export function shopInterior(name: ShopName): Art {
  const [tint, paper, ...goods] = trades[name];
  const wood = mix(tint, '#c98a5a', 0.55);
  return art(
    750,
    sceneHeight,
    wallPaper(750, 640, paper) +
      group(awningCloth(750, 74, 15, tint, '#fffaf0'), { y: 150 }) +
      shelf(36, 260, 210, goods, wood) +
      shelf(504, 260, 210, [...goods].reverse(), wood) +
      floorBoards(750, 640, mix('#e6b48c', tint, 0.12)) +
      chandelier(375, 210) +
      circle(375, 420, 66, '#ffe3a8', stroke('#c98a4a', 5)) +
      circle(375, 420, 54, '#fffaf0') +
      group(iconArt(goods[0] ?? 'shop').body, { x: 335, y: 380, scale: 0.8 }) +
      rect(226, 616, 298, 118, 14, vertical(lighter(wood, 0.3), wood), stroke(darker(wood, 0.4), 4)) +
      rect(212, 594, 326, 32, 10, vertical('#fffaf0', '#f0d2b0'), stroke(darker(wood, 0.3), 3)) +
      each(goods, (icon, i) => group(iconArt(icon).body, { x: 262 + i * 82, y: 536, scale: 0.62 })) +
      blossom(375, 680, 24, '#fff3dc') +
      rug(375, 1090, 300, 110, lighter(tint, 0.2)) +
      potted(60, 760, 1.1) +
      potted(692, 760, 1.1) +
      potted(56, 1420, 1.4) +
      potted(700, 1430, 1.4),
  );
}
