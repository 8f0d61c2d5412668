/** Size of the picture of a river town, on the map of the guild war. */
export const townSize = { width: 470, height: 410 };

/** Position and scale of the seven houses in a river town: one for each map point, in the order of their ids. */
export const townHouses = [
  { x: 62, y: 330, scale: 0.34 },
  { x: 176, y: 344, scale: 0.34 },
  { x: 292, y: 344, scale: 0.34 },
  { x: 408, y: 330, scale: 0.34 },
  { x: 108, y: 240, scale: 0.42 },
  { x: 362, y: 240, scale: 0.42 },
  { x: 235, y: 250, scale: 0.56 },
] as const;
