/**
 * Layout of the river towns on the map of the guild war. Each house in `townHouses` stands for a point that players can
 * occupy, in the order of the design table. The client lights the windows of occupied houses.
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
