type Spot = readonly [x: number, y: number];

/** Road on the caravan's map (750 x 1624): for each town, the points from the previous town to its gate. */
export const caravanRoad: readonly (readonly Spot[])[] = [
  [[420, 1280]],
  [
    [520, 1276],
    [606, 1250],
    [660, 1196],
    [600, 1110],
  ],
  [
    [520, 1122],
    [420, 1110],
    [330, 1104],
    [245, 1095],
  ],
  [
    [346, 1064],
    [424, 1010],
    [492, 966],
    [530, 915],
  ],
  [
    [446, 922],
    [330, 908],
    [238, 850],
    [252, 792],
    [320, 755],
  ],
  [
    [404, 764],
    [480, 736],
    [535, 690],
  ],
];

/** Position of a town's gate on the caravan's map, in pixels. The first town has the number 1. */
export const townGate = (town: number): Spot => caravanRoad[town - 1]?.at(-1) ?? [0, 0];
