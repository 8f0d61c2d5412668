/**
 * Layout of a river town on the investment map. `townHouses` has the base and scale of each house, in the order of the
 * town's points in the design table. The client uses it to light the windows of occupied points.
 */
export const townSize = { width: 470, height: 410 };

export const townHouses = [
  { x: 62, y: 330, scale: 0.34 },
  { x: 176, y: 344, scale: 0.34 },
  { x: 292, y: 344, scale: 0.34 },
  { x: 408, y: 330, scale: 0.34 },
  { x: 108, y: 240, scale: 0.42 },
  { x: 362, y: 240, scale: 0.42 },
  { x: 235, y: 250, scale: 0.56 },
] as const;
