/** Position where a character sits or stands at a piece of furniture. */
export interface Seat {
  /** Whether the character faces right. */
  readonly direction: boolean;
  /** Layer of the character. 1 is directly in front of the furniture slot's first image, 0 directly behind it. */
  readonly index: number;
  readonly x: number;
  readonly y: number;
  /** Id of the only character who may use this seat, or 0. */
  readonly fixed: number;
  /** `uniqueId` of the character who uses this seat, or "". */
  exist: string;
  /** Suffix that is added to the name of the character's animation at this seat, or "". */
  readonly face: string;
  /** Whether the furniture hides the character. */
  readonly hide: boolean;
}

/** Seats by furniture slot. */
export type Seats = Map<number, Seat[]>;

type Place = readonly [slot: number, direction: boolean, index: number, x: number, y: number, more?: Partial<Seat>];

const R = true;
const L = false;

/** Seats of customers, as positions on the shop's map. */
export const customerSeats: readonly Place[] = [
  [31205, R, -1, 1878, 574],
  [31205, L, 1, 2027, 635, { face: '03' }],
  [31206, R, -1, 1682, 661],
  [31206, L, 1, 1843, 731, { face: '03' }],
  [31209, R, -1, 923, 616],
  [31209, R, -1, 764, 684],
  [31209, L, 0, 1064, 670],
  [31211, R, -1, 521, 837],
  [31211, R, -1, 367, 899],
  [31211, L, 0, 678, 891],
  [31213, R, 5, 1665, 1452, { fixed: 202, face: '01' }],
  [31213, L, 5, 1449, 1496, { fixed: 203, face: '01' }],
  [31213, R, 6, 1564, 1462, { fixed: 204, face: '01' }],
  [31213, R, -1, 1457, 1253, { fixed: 205, face: '01' }],
  [31213, R, 2, 1321, 1442, { fixed: 206, face: '01' }],
  [31215, R, 5, 2614, 1036, { fixed: 202, face: '01' }],
  [31215, L, 5, 2417, 1050, { fixed: 203, face: '01' }],
  [31215, R, 6, 2519, 1039, { fixed: 204, face: '01' }],
  [31215, R, -1, 2409, 836, { fixed: 205, face: '01' }],
  [31215, R, 2, 2263, 998, { fixed: 206, face: '01' }],
  [31308, R, 1, 2484, 1000],
  [31310, R, 1, 649, 817],
  [31310, R, 1, 454, 923],
  [31311, L, 1, 739, 795],
  [31311, L, 1, 934, 895],
  [31304, R, 1, 1980, 633, { hide: true }],
  [31305, R, 1, 2294, 778, { hide: true }],
  [31312, R, 1, 1005, 1156, { hide: true }],
  [31313, R, 1, 1260, 1027, { hide: true }],
  [31314, R, 1, 1455, 1412, { hide: true }],
  [31315, R, 1, 1757, 1273, { hide: true }],
  [31406, L, -1, 1228, 559],
  [31406, R, 1, 1092, 626, { face: '03' }],
  [31408, L, -1, 707, 900],
  [31408, R, 1, 567, 954, { face: '03' }],
  [31410, R, -1, 1036, 1081],
  [31412, R, -1, 1518, 1322],
  [31414, R, -1, 2147, 1009],
  [31414, R, -1, 2004, 1095],
  [31414, L, 0, 2308, 1082],
  [31415, R, -1, 2484, 838],
  [31415, R, -1, 2322, 930],
  [31415, L, 0, 2630, 923],
  [31513, R, -2, 1250, 1065],
  [31513, R, 1, 1066, 1163],
  [31608, L, 2, 2227, 913],
  [31608, L, 2, 2351, 860],
  [31610, L, 2, 495, 923],
  [31610, L, 2, 610, 873],
  [31604, R, 0, 1767, 617],
  [31604, R, 0, 1891, 556],
  [31812, R, 1, 1155, 1090],
  [31814, R, 1, 1671, 1350],
  [31813, R, 1, 987, 1205],
  [31815, R, 1, 1507, 1450],
];

export const staffPositions: readonly Place[] = [
  [31110, L, 2, 1297, 889],
  [31111, L, 2, 1066, 990],
  [31114, L, 2, 1558, 1443],
  [31115, L, 2, 1779, 1332],
  [31204, R, 1, 1931, 1200],
  [31213, R, 1, 947, 1272],
  [31207, R, 1, 1699, 1061],
  [31407, L, 2, 1581, 756],
  [31710, R, 1, 724, 855],
  [31712, R, 1, 1198, 1105],
  [31806, R, -1, 1881, 576],
  [31807, R, -1, 2071, 680],
  [31809, R, -1, 2583, 872],
  [31811, R, 1, 592, 806],
  [31804, R, 1, 986, 605],
];
