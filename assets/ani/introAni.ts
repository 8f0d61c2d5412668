import type { AniFile, AniKey, AniLayer } from '#engine/ani/frames';

const FRAME_MS = 100;
const LENGTH = 178;
const FADE = 8;

/** Camera shot. All positions are pixels of the street picture, which is 1500 x 1624. */
interface Shot {
  readonly from: number;
  readonly to: number;
  /** Camera at the first and the last frame: the point shown in the middle of the screen, and the zoom factor. */
  readonly camera: readonly [x: number, y: number, zoom: number][];
  readonly layers: readonly AniLayer[];
}

const at = (x: number, y: number, scale = 1): Omit<AniKey, 'f'> => ({ x, y, scaleX: scale, scaleY: scale });

const still = (picture: string, x: number, y: number, scale = 1, anchorY = 0, anchorX = 0): AniLayer => ({
  picture,
  anchorX,
  anchorY,
  keys: [{ f: 0, ...at(x, y, scale) }],
});

const day = [
  still('ui/bg/maincity_bg_01.jpg', 0, 0),
  still('ui/bg/maincity_bg_02.jpg', 375, 0),
  still('ui/bg/maincity_bg_03.jpg', 750, 0),
  still('ui/bg/maincity_bg_04.jpg', 1125, 0),
];
/** The street in the evening, without its leftmost tile, which no shot shows. */
const evening = [
  still('ui/bg/maincity_bg_02-evening.jpg', 375, 0),
  still('ui/bg/maincity_bg_03-evening.jpg', 750, 0),
  still('ui/bg/maincity_bg_04-evening.jpg', 1125, 0),
];
/** Bottom (y) of the upper row of houses. */
const QUAY = 690;
const house = (picture: string, x: number): AniLayer => still(picture, x, QUAY, 0.9, 0.96, 0.5);

/**
 * Animation layer in which the heroine walks from one x to the other. The picture changes every two frames. The
 * `nearWalker` pictures are three times as large as usual, to stay sharp in close-ups.
 */
const walk = (from: number, to: number, x: readonly [number, number], y: number, scale: number): AniLayer => {
  const steps = [
    'ui/kit/nearWalker/owner-0.png',
    'ui/kit/nearWalker/owner-1.png',
    'ui/kit/nearWalker/owner-2.png',
    'ui/kit/nearWalker/owner-3.png',
  ];
  const keys: AniKey[] = [{ f: from, ...at(x[0], y, scale / 3) }];
  for (let f = from; f < to; f += 2) keys.push({ f, picture: steps[((f - from) / 2) % 4]! });
  keys.push({ f: to, ...at(x[1], y, scale / 3), picture: steps[0]! });
  return { anchorX: 0.5, anchorY: 0.94, keys };
};

const petals = (from: number, to: number, x: number, y: number): AniLayer[] =>
  Array.from({ length: 14 }, (_, i): AniLayer => {
    const start = x - 340 + ((i * 197) % 700);
    const top = y - 520 + ((i * 131) % 420);
    return {
      picture: i % 2 ? 'ui/kit/scene/petalPink.png' : 'ui/kit/scene/petalRose.png',
      anchorX: 0.5,
      anchorY: 0.5,
      keys: [
        { f: from, ...at(start, top, 0.8 + (i % 3) * 0.3), rotation: i * 40 },
        { f: to, x: start + 150 - (i % 4) * 60, y: top + 520 + (i % 5) * 60, rotation: i * 40 + 260 },
      ],
    };
  });

const light = (f: number, x: number, y: number, size: number): AniLayer => ({
  picture: 'ui/kit/scene/lampGlow.png',
  anchorX: 0.5,
  anchorY: 0.5,
  keys: [
    { f: 0, ...at(x, y, 0), alpha: 0 },
    { f, scaleX: 0, scaleY: 0, alpha: 0, ease: 'backOut' },
    { f: f + 10, scaleX: size, scaleY: size, alpha: 0.9, ease: 'quadInOut' },
    { f: f + 22, scaleX: size * 0.86, scaleY: size * 0.86, alpha: 0.7, ease: 'quadInOut' },
    { f: f + 34, scaleX: size, scaleY: size, alpha: 0.9 },
  ],
});

const shots: readonly Shot[] = [
  // Shot 1: the heroine arrives by boat.
  {
    from: 0,
    to: 50,
    camera: [
      [330, 800, 1.16],
      [238, 800, 1.62],
    ],
    layers: [
      ...day,
      {
        picture: 'ui/kit/scene/arrival.png',
        anchorX: 0.5,
        anchorY: 0.8,
        keys: [
          { f: 0, ...at(-60, 872, 0.55), rotation: -2, ease: 'quadInOut' },
          { f: 14, x: 48, rotation: 2, ease: 'quadInOut' },
          { f: 28, x: 132, rotation: -1.5, ease: 'quadInOut' },
          { f: 42, x: 164, rotation: 1, ease: 'quadInOut' },
          { f: 50, x: 168, rotation: 0 },
        ],
      },
      ...petals(0, 50, 300, 840),
    ],
  },
  // Shot 2: the heroine walks through the empty street.
  {
    from: 44,
    to: 96,
    camera: [
      [400, 640, 1.1],
      [900, 620, 1.2],
    ],
    layers: [
      ...day,
      house('ui/bg/mainshop_building_zxj.png', 190),
      house('ui/bg/mainshop_building_yzp.png', 556),
      house('ui/bg/maincity_building_cxf.png', 922),
      house('ui/bg/maincity_building_zxj.png', 1288),
      ...[304, 670, 1036].map((x) => still('ui/kit/scene/streetBridge.png', x, 723)),
      walk(44, 90, [300, 880], 712, 1.2),
    ],
  },
  // Shot 3: the heroine stands before a dark shop, with its key.
  {
    from: 90,
    to: 132,
    camera: [
      [922, 620, 1.36],
      [922, 600, 1.46],
    ],
    layers: [
      ...evening,
      house('ui/bg/maincity_building_cxf-evening.png', 922),
      {
        picture: 'ui/kit/scene/heroine.png',
        anchorX: 0.5,
        anchorY: 0,
        keys: [
          { f: 90, ...at(860, 470, 0.78), ease: 'quadOut' },
          { f: 132, x: 840 },
        ],
      },
      light(98, 1040, 560, 4.8),
      {
        picture: 'ui/kit/film/key.png',
        anchorX: 0.5,
        anchorY: 0.5,
        keys: [
          { f: 90, ...at(1040, 620, 0), rotation: -60 },
          { f: 97, scaleX: 0, scaleY: 0, rotation: -60, ease: 'backOut' },
          { f: 108, y: 560, scaleX: 1.3, scaleY: 1.3, rotation: 12, ease: 'quadInOut' },
          { f: 120, y: 548, rotation: -8, ease: 'quadInOut' },
          { f: 132, y: 560, rotation: 8 },
        ],
      },
    ],
  },
  // Shot 4: the lanterns of the shop are lit.
  {
    from: 126,
    to: LENGTH,
    camera: [
      [922, 560, 1.5],
      [922, 640, 1.06],
    ],
    layers: [
      ...evening,
      house('ui/bg/mainshop_building_yzp-evening.png', 556),
      house('ui/bg/maincity_building_zxj-evening.png', 1288),
      house('ui/bg/maincity_building_cxf-evening.png', 922),
      light(138, 800, 520, 4.4),
      light(146, 1044, 520, 4.4),
      ...[800, 1044].map(
        (x, i): AniLayer => ({
          picture: 'ui/kit/film/lantern.png',
          anchorX: 0.5,
          anchorY: 0,
          keys: [
            { f: 0, ...at(x, 474, 0.8), alpha: 0.35, rotation: -5 },
            { f: 138 + i * 8, alpha: 0.35, rotation: -5, ease: 'quadInOut' },
            { f: 146 + i * 8, alpha: 1, rotation: 5, ease: 'quadInOut' },
            { f: 162 + i * 8, rotation: -5 },
          ],
        }),
      ),
      walk(126, 152, [1120, 930], 716, 1.2),
      ...petals(126, LENGTH, 922, 620),
    ],
  },
];

/** Layers of all shots. Each shot has a parent layer, which moves the camera and fades in over the previous shot. */
function shotLayers(): AniLayer[] {
  const all: AniLayer[] = [];
  for (const { from, to, camera, layers } of shots) {
    const parent = all.length;
    const [start, end] = camera.map(([x, y, zoom]) => ({ ...at(-x * zoom, -y * zoom, zoom) }));
    const isFirst = from === 0;
    all.push({
      keys: [
        { f: 0, ...start, alpha: isFirst ? 1 : 0 },
        { f: from, ...start, alpha: isFirst ? 1 : 0 },
        { f: Math.min(from + FADE, LENGTH), alpha: 1 },
        { f: to, ...end, alpha: 1, ease: 'hold' },
        { f: to + 1, alpha: to === LENGTH ? 1 : 0 },
      ],
    });
    all.push(...layers.map((layer) => ({ ...layer, parent })));
  }
  return all;
}

/** Intro animation for new players: the heroine arrives in town. Each label marks the frame at which a text appears. */
export const introAni: AniFile = {
  interval: FRAME_MS,
  frames: LENGTH,
  labels: { boat: 0, street: 48, key: 94, lantern: 130 },
  layers: shotLayers(),
};
