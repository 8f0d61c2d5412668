/** Width of the story's city map in pixels. */
export const cityWidth = 3000;
/** Height of the story's city map in pixels. */
export const cityHeight = 1900;
/** Size of each of the eight tiles of the city map, which form two rows of four. */
export const cityTile = { width: 750, height: 950 };

/** Position on the story's city map, in pixels. */
export type Spot = readonly [x: number, y: number];

/** Positions of the crossings on the story's city map, in pixels. Crossing 1 has the index 0. */
export const crossings: readonly Spot[] = [
  [272, 391],
  [101, 843],
  [502, 690],
  [415, 1153],
  [781, 929],
  [1423, 698],
  [1604, 597],
  [1838, 913],
  [2185, 446],
  [2475, 641],
  [2783, 891],
  [2340, 1169],
  [1213, 1110],
  [701, 1467],
  [603, 1742],
  [938, 1680],
  [1508, 1516],
  [2348, 1634],
  [2734, 1386],
  [2635, 1664],
  [1898, 1309],
  [1386, 1260],
];

/** Roads on the story's city map. Crossing 1 is connected to crossing 3, and crossing 3 to 1, 2 and 5. */
export const roads: Readonly<Record<number, readonly number[]>> = {
  1: [3],
  2: [3, 4],
  3: [1, 2, 5],
  4: [2, 5, 14],
  5: [3, 4, 6],
  6: [5, 7, 8],
  7: [6],
  8: [6, 10, 12, 22],
  9: [10],
  10: [8, 9, 11],
  11: [10, 12],
  12: [8, 11, 19],
  13: [14, 22],
  14: [4, 13, 15, 16],
  15: [14, 16],
  16: [14, 15, 17],
  17: [16, 21],
  18: [19, 20, 21],
  19: [12, 18, 20],
  20: [18, 19],
  21: [17, 18],
  22: [8, 13],
};

/** Each road once, starting at the crossing with the lower number. */
export const uniqueRoads: readonly (readonly [from: Spot, to: Spot])[] = Object.entries(roads).flatMap(([from, ends]) =>
  ends.filter((to) => to > Number(from)).map((to) => [crossings[Number(from) - 1]!, crossings[to - 1]!] as const),
);

/** Canal through the city, in the direction of the flow. */
export const canal: readonly Spot[] = [
  [1250, -60],
  [1180, 260],
  [1070, 540],
  [1030, 840],
  [985, 1150],
  [1090, 1420],
  [1225, 1640],
  [1270, 1960],
];

/** Lower left corners of the boats on the story's city map, in pixels. */
export const boatPositions: readonly Spot[] = [
  [1020, 680],
  [975, 1065],
];

/** Position of the lantern beside a crossing. */
export const lanternAt = ([x, y]: Spot): Spot => [x + 82, y - 96];

/** Points on a straight line, including both ends. They are at most `step` apart. */
export const pointsAlong = ([ax, ay]: Spot, [bx, by]: Spot, step: number): Spot[] => {
  const count = Math.ceil(Math.hypot(bx - ax, by - ay) / step);
  return Array.from({ length: count + 1 }, (_, i) => [ax + ((bx - ax) * i) / count, ay + ((by - ay) * i) / count]);
};
