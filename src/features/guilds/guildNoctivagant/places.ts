/**
 * Pixel coordinates at which guild members stand in the street: ten on the middle screen, ten on the left one, and ten
 * on the right one.
 */
const PLACES = [
  [1103, 1570],
  [1368, 1545],
  [855, 1510],
  [1195, 1351],
  [1383, 1332],
  [962, 1302],
  [1251, 1136],
  [1035, 1118],
  [1397, 1046],
  [871, 1051],
  [335, 1400],
  [560, 1165],
  [202, 1150],
  [465, 1417],
  [638, 1363],
  [114, 1434],
  [650, 938],
  [508, 977],
  [325, 922],
  [152, 918],
  [1889, 1200],
  [2080, 1185],
  [1632, 1079],
  [1776, 1399],
  [2140, 1395],
  [1616, 1337],
  [2178, 961],
  [1998, 959],
  [1768, 943],
  [1598, 867],
] as const;

/** Pixel coordinates of a position in the guild patrol's street. `sort` is the number of the position, from 1. */
export const streetPosition = (sort: number): readonly [x: number, y: number] | undefined => PLACES[sort - 1];
