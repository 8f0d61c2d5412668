/**
 * Where the points of a river town stand in its picture, in the order of the design table: the foot of each house, and
 * how large it is drawn. The client lights the windows of those that are held.
 */
export const townSize = { width: 470, height: 410 };

export const townPlaces = [
  { x: 62, y: 330, scale: 0.34 },
  { x: 176, y: 344, scale: 0.34 },
  { x: 292, y: 344, scale: 0.34 },
  { x: 408, y: 330, scale: 0.34 },
  { x: 108, y: 240, scale: 0.42 },
  { x: 362, y: 240, scale: 0.42 },
  { x: 235, y: 250, scale: 0.56 },
] as const;
