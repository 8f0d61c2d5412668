/** Where somebody sits or stands at a piece of furniture. */
export interface Seat {
  /** True: to the right. */
  readonly direction: boolean;
  /** How far before the first picture of its slot, among the scene's children. */
  readonly index: number;
  readonly x: number;
  readonly y: number;
  /** The only shopper who sits here, or 0. */
  readonly fixed: number;
  /** Who sits here now: an actor's `uniqueId`. */
  exist: string;
  /** The ending of the animation that is played here. */
  readonly face: string;
  /** Whoever sits here can't be seen. */
  readonly hide: boolean;
}

/** The seats of each slot. */
export type Seats = Map<number, Seat[]>;

type Place = readonly [slot: number, direction: boolean, index: number, x: number, y: number, more?: Partial<Seat>];

const R = true;
const L = false;

/** Where customers sit. */
export const seatPlaces: readonly Place[] = [
  [31205, R, -1, 1897, 585],
  [31205, L, 1, 2008, 630, { face: '03' }],
  [31206, R, -1, 1703, 673],
  [31206, L, 1, 1822, 725, { face: '03' }],
  [31209, R, -1, 924, 630],
  [31209, R, -1, 806, 680],
  [31209, L, 0, 1028, 670],
  [31211, R, -1, 524, 850],
  [31211, R, -1, 410, 896],
  [31211, L, 0, 640, 890],
  [31213, R, 5, 1620, 1447, { fixed: 202, face: '01' }],
  [31213, L, 5, 1460, 1480, { fixed: 203, face: '01' }],
  [31213, R, 6, 1545, 1455, { fixed: 204, face: '01' }],
  [31213, R, -1, 1466, 1300, { fixed: 205, face: '01' }],
  [31213, R, 2, 1365, 1440, { fixed: 206, face: '01' }],
  [31215, R, 5, 2570, 1028, { fixed: 202, face: '01' }],
  [31215, L, 5, 2424, 1038, { fixed: 203, face: '01' }],
  [31215, R, 6, 2500, 1030, { fixed: 204, face: '01' }],
  [31215, R, -1, 2418, 880, { fixed: 205, face: '01' }],
  [31215, R, 2, 2310, 1000, { fixed: 206, face: '01' }],
  [31308, R, 1, 2503, 990],
  [31310, R, 1, 624, 831],
  [31310, R, 1, 479, 909],
  [31311, L, 1, 764, 808],
  [31311, L, 1, 909, 882],
  [31304, R, 1, 1868, 577, { hide: true }],
  [31305, R, 1, 2182, 722, { hide: true }],
  [31312, R, 1, 1005, 1156, { hide: true }],
  [31313, R, 1, 1284, 1015, { hide: true }],
  [31314, R, 1, 1455, 1412, { hide: true }],
  [31315, R, 1, 1757, 1273, { hide: true }],
  [31406, L, -1, 1210, 570],
  [31406, R, 1, 1110, 620, { face: '03' }],
  [31408, L, -1, 689, 910],
  [31408, R, 1, 585, 950, { face: '03' }],
  [31410, R, -1, 1047, 1088],
  [31412, R, -1, 1530, 1330],
  [31414, R, -1, 2151, 1026],
  [31414, R, -1, 2045, 1090],
  [31414, L, 0, 2270, 1080],
  [31415, R, -1, 2485, 857],
  [31415, R, -1, 2365, 925],
  [31415, L, 0, 2593, 920],
  [31513, R, -2, 1226, 1080],
  [31513, R, 1, 1090, 1153],
  [31608, L, 2, 2224, 896],
  [31608, L, 2, 2316, 857],
  [31610, L, 2, 491, 907],
  [31610, L, 2, 576, 870],
  [31604, R, 0, 1790, 615],
  [31604, R, 0, 1882, 570],
  [31812, R, 1, 1174, 1080],
  [31814, R, 1, 1690, 1340],
  [31813, R, 1, 1006, 1195],
  [31815, R, 1, 1526, 1440],
];

/** Where the staff stands. */
export const staffPlaces: readonly Place[] = [
  [31110, L, 2, 598, 950],
  [31111, L, 2, 817, 851],
  [31114, L, 2, 1539, 1433],
  [31115, L, 2, 1760, 1323],
  [31204, R, 1, 1950, 1190],
  [31213, R, 1, 1088, 1314],
  [31207, R, 1, 1720, 1050],
  [31407, L, 2, 1560, 745],
  [31710, R, 1, 743, 845],
  [31712, R, 1, 1219, 1094],
  [31806, R, -1, 1902, 587],
  [31807, R, -1, 2092, 691],
  [31809, R, -1, 2604, 883],
  [31811, R, 1, 611, 796],
  [31804, R, 1, 1005, 595],
];
