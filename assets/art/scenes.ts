import { dressed, garment } from './figure';
import { lookOf } from './head';
import { type IconName, iconArt } from './icons';
import { awningCloth, blossom } from './ornaments';
import { house, type ShopName, shop, shopNames, streetLamp } from './shops';
import {
  type Art,
  art,
  blurred,
  circle,
  clip,
  darker,
  dice,
  ellipse,
  fade,
  group,
  horizontal,
  lighter,
  line,
  mix,
  path,
  radial,
  rect,
  strip,
  stroke,
  vertical,
} from './svg';
import { walker } from './walkers';

/**
 * Backgrounds are 1624 high for the tallest phones; a 1334 screen shows the middle, so nothing that
 * matters stands in the outer 145 points.
 */
export const sceneHeight = 1624;
const top = 145;

// ---- Nature

const CLOUD = '#fafcfe';

/** Opaque: the renderer can't fade a group that lies outside of the picture, as clouds do in tiles of the sky. */
const cloud = (x: number, y: number, size: number): string =>
  group(
    ellipse(0, 0, 74, 24, CLOUD) +
      circle(-30, -14, 26, CLOUD) +
      circle(8, -26, 36, CLOUD) +
      circle(42, -10, 24, CLOUD) +
      ellipse(4, 14, 56, 8, '#fbe9ec'),
    { x, y, scale: size },
  );

const tree = (x: number, y: number, size: number, leaf = '#86c58a', bloom = ''): string =>
  group(
    ellipse(0, 2, 44, 8, '#4a274030') +
      path('M-7 0L-4 -60H4L7 0Z', vertical('#b98a6c', '#8f6450')) +
      circle(-26, -74, 30, darker(leaf, 0.08)) +
      circle(28, -72, 29, darker(leaf, 0.12)) +
      circle(0, -100, 38, vertical(lighter(leaf, 0.35), leaf)) +
      circle(-18, -78, 24, lighter(leaf, 0.12)) +
      (bloom
        ? [
            [-30, -86],
            [-10, -116],
            [18, -96],
            [34, -76],
            [-4, -80],
            [6, -128],
            [-40, -66],
          ]
            .map(([bx = 0, by = 0], i) => blossom(bx, by, 9 + (i % 3) * 2, i % 3 ? bloom : '#fff'))
            .join('')
        : ''),
    { x, y, scale: size },
  );

const hills = (width: number, y: number, height: number, tint: string, seed: string): string => {
  const roll = dice(seed);
  let d = `M0 ${y}`;
  for (let x = 0; x < width; x += 170)
    d += `Q${x + 85} ${y - height * roll.between(0.5, 1)} ${x + 170} ${y - roll.between(0, height * 0.2)}`;
  return path(`${d}V${sceneHeight}H0Z`, vertical(lighter(tint, 0.3), tint));
};

const sky = (width: number, warm = false): string =>
  rect(
    0,
    0,
    width,
    sceneHeight,
    0,
    warm
      ? vertical('#8fb6ea', '#f7b9c6@34', '#ffe2bd@56', '#fff3dc')
      : vertical('#7cc6ee', '#b9e4f4@26', '#fff0d8@48', '#ffe4c8'),
  );

const skyline = (width: number, base: number, tint: string, seed: string): string => {
  const roll = dice(seed);
  let towns = '';
  for (let x = -20; x < width; ) {
    const w = roll.between(60, 110);
    const h = roll.between(90, 230);
    towns += group(house(w, h, tint, mix(tint, '#e58a8a', 0.35)), { x, y: base - h });
    x += w + roll.between(-6, 16);
  }
  return towns;
};

const PETAL = 'M0 -9Q9 -4 4 6Q0 10 -4 6Q-9 -4 0 -9Z';

/** One petal, 28 x 28. */
export const petal = (tint: string): Art => art(28, 28, group(path(PETAL, tint), { x: 14, y: 14, scale: 1.3 }));

const petalsInAir = (width: number, height: number, count: number, seed: string): string => {
  const roll = dice(seed);
  return Array.from({ length: count }, () =>
    group(path(PETAL, roll.pick(['#ffc3cb', '#ffdfe0', '#f9a5b2'])), {
      x: roll.between(0, width),
      y: roll.between(0, height),
      turn: roll.between(0, 360),
      scale: roll.between(0.6, 1.5),
      opacity: 0.85,
    }),
  ).join('');
};

// ---- The shop street: two quays with a canal between them

export const streetWidth = 1500;
/** Where each shop stands: the middle of its front step, and its scale. */
export const streetPlaces: readonly {
  readonly name: ShopName;
  readonly x: number;
  readonly y: number;
  readonly scale: number;
}[] = shopNames.map((name, index) => ({
  name,
  x: index < 4 ? 190 + index * 366 : 200 + (index - 4) * 366,
  y: top + (index < 4 ? 540 : 1020),
  scale: index < 4 ? 0.9 : 0.95,
}));

const paving = (y: number, height: number, width: number): string => {
  let joints = '';
  for (let row = 0; row * 22 < height; row++) {
    joints += `M0 ${y + row * 22}H${width}`;
    for (let x = (row % 2) * 38; x < width; x += 76) joints += `M${x} ${y + row * 22}v22`;
  }
  return (
    rect(0, y, width, height, 0, vertical('#f9e2c8', '#eecba8')) +
    clip(rect(0, y, width, height, 0, '#000'), line(joints, '#d9ab8266', 2))
  );
};

const canal = (y: number, height: number, width: number): string => {
  const roll = dice('ripples');
  const ripples = Array.from(
    { length: 46 },
    () =>
      `M${roll.between(0, width).toFixed(0)} ${roll.between(y + 14, y + height).toFixed(0)}h${roll.between(20, 70).toFixed(0)}`,
  ).join('');
  return (
    rect(0, y, width, height, 0, vertical('#5eb3cf', '#8fd6dc@45', '#b9e9e0')) +
    line(ripples, '#ffffff80', 3) +
    rect(0, y - 12, width, 18, 0, vertical('#f4d9bf', '#c99b82')) +
    rect(0, y + 6, width, 12, 0, vertical('#4a274055', '#4a274000'))
  );
};

/** A foot bridge towards the viewer, in the gaps between the lower roofs. */
const bridgeShadow = (x: number, y: number): string =>
  path(`M${x - 62} ${y + 20}L${x - 84} ${y + 160}H${x + 84}L${x + 62} ${y + 20}Z`, '#2f7f9a50');

const bridge = (x: number, y: number): string => {
  const rail = (side: number): string =>
    [0, 1, 2, 3]
      .map(
        (i) =>
          line(`M${x + side * (46 + i * 4)} ${y + 4 + i * 50}v-30`, '#c4656a', 8) +
          circle(x + side * (46 + i * 4), y - 28 + i * 50, 7, '#ffd98c', stroke('#c98a4a', 2)),
      )
      .join('') +
    line(`M${x + side * 46} ${y - 14}L${x + side * 58} ${y + 138}`, '#b9525c', 9) +
    line(`M${x + side * 46} ${y - 16}L${x + side * 58} ${y + 136}`, '#f3958a', 5);
  return (
    path(`M${x - 46} ${y}H${x + 46}L${x + 60} ${y + 166}H${x - 60}Z`, vertical('#f6dcc0', '#fff0dc@45', '#e9c4a0')) +
    Array.from({ length: 8 }, (_, i) =>
      line(`M${x - 47 - i * 1.6} ${y + 12 + i * 20}H${x + 47 + i * 1.6}`, '#d9ab8290', 2),
    ).join('') +
    rail(-1) +
    rail(1)
  );
};

/** A bridge by itself, for boats to pass below: 140 x 214, its upper end 44 down. */
export const streetBridge = (): Art => art(140, 214, bridge(70, 44));

/** A small trading boat, 220 x 150. */
export const boat = (): Art =>
  art(
    220,
    150,
    ellipse(110, 132, 96, 9, '#2f7f9a40') +
      rect(106, 12, 7, 84, 3, vertical('#c98a5a', '#8f5a44')) +
      path('M114 16Q176 42 168 90H114Z', vertical('#fffaf0', '#ffe3c4'), stroke('#c98a6a', 2.5)) +
      path('M114 34Q158 50 160 66H114Z', '#f47a78') +
      path('M104 24Q60 44 58 90H104Z', vertical('#ffd9c8', '#f7a598'), stroke('#c97a6a', 2.5)) +
      [
        [62, '#f47a78'],
        [86, '#fbb437'],
        [128, '#5fb6a4'],
        [150, '#a98be6'],
      ]
        .map(([x, tint]) =>
          rect(
            Number(x) - 11,
            82,
            23,
            20,
            5,
            vertical(lighter(String(tint), 0.35), String(tint)),
            stroke(darker(String(tint), 0.4), 2),
          ),
        )
        .join('') +
      path('M18 96H202Q192 132 158 134H62Q28 132 18 96Z', vertical('#d99a6c', '#a5614a'), stroke('#7f4a3e', 3)) +
      line('M24 106H196', '#ffe3b8', 4) +
      line('M30 138Q60 130 90 138T150 138T196 136', '#ffffff90', 4),
  );

/** The street behind its shops, as three layers that scroll at different speeds. */
export const streetLayers = {
  sky: (): Art =>
    art(
      streetWidth,
      sceneHeight,
      sky(streetWidth) +
        circle(610, top + 170, 250, radial('#fff6d0e0', '#fff6d000')) +
        [
          [110, 90, 1.1],
          [470, 40, 0.8],
          [760, 120, 1.3],
          [1130, 60, 1],
          [1420, 130, 0.9],
        ]
          .map(([x = 0, y = 0, size = 1]) => cloud(x, top + y, size))
          .join(''),
    ),

  town: (): Art =>
    art(
      streetWidth,
      sceneHeight,
      hills(streetWidth, top + 440, 190, '#b9dccb', 'far hills') +
        group(skyline(streetWidth, top + 452, '#e9c9d4', 'far town'), { opacity: 0.75 }) +
        hills(streetWidth, top + 500, 60, '#a5d3a8', 'near hills') +
        Array.from({ length: 11 }, (_, i) =>
          tree(30 + i * 150, top + 522, 1 + (i % 3) * 0.18, i % 2 ? '#8fcb98' : '#7dbf8c', i % 3 ? '' : '#f9b3c2'),
        ).join(''),
    ),

  quays: (): Art =>
    art(
      streetWidth,
      sceneHeight,
      paving(top + 505, 122, streetWidth) +
        canal(top + 627, 150, streetWidth) +
        rect(0, top + 770, streetWidth, 22, 0, vertical('#f9e2c8', '#c99b82')) +
        rect(0, top + 790, streetWidth, 300, 0, vertical('#a5d69a', '#c9e6ac')) +
        [374, 740, 1106, 1472].map((x) => bridgeShadow(x, top + 622) + bridge(x, top + 622)).join('') +
        paving(top + 975, 520, streetWidth) +
        Array.from({ length: 5 }, (_, i) =>
          tree(10 + i * 366, top + 976, 1.25, i % 2 ? '#86c58a' : '#9ad19a', i % 2 ? '#ffd3da' : '#f9b3c2'),
        ).join('') +
        [10, 374, 740, 1106].map((x) => streetLamp(x, top + 574)).join('') +
        [16, 384, 750, 1116].map((x) => streetLamp(x, top + 1040, 1.1)).join(''),
    ),
};

const streetGround = (): string => streetLayers.sky().body + streetLayers.town().body + streetLayers.quays().body;

/** One upright strip of the street ground: backgrounds are loaded in tiles. */
export const streetTile = (index: number, width = 375): Art =>
  strip(art(streetWidth, sceneHeight, streetGround()), index * width, width);

const sunbeams = [
  [700, 120, 0.16],
  [860, 70, 0.12],
  [560, 60, 0.1],
  [1010, 150, 0.1],
]
  .map(([x = 0, w = 0, opacity = 0]) =>
    path(
      `M${x} 0H${x + w}L${x - 620 + w * 2.4} ${sceneHeight}H${x - 760}Z`,
      vertical(fade('#fffbe0', opacity * 2), fade('#fffbe0', 0)),
    ),
  )
  .join('');

/** Sunlight over the whole street. It has no edges to speak of, so it is small, to be stretched. */
export const sunlight = (): Art => art(streetWidth / 4, sceneHeight / 4, group(sunbeams, { scale: 0.25 }));

/** The whole street with its shops, people and a boat, seen from `x`: one screen wide. */
export function street(x = 0, width = 750): Art {
  const shops = streetPlaces.map((place) =>
    group(shop(place.name).body, {
      x: place.x - 180 * place.scale,
      y: place.y - 424 * place.scale,
      scale: place.scale,
    }),
  );
  const passers = [
    [342, 612],
    [404, 602],
    [716, 610],
    [1084, 612],
    [1130, 602],
    [1460, 610],
    [34, 1062],
    [316, 1074],
    [422, 1056],
    [702, 1068],
    [1074, 1066],
  ].map(([px = 0, py = 0], i) => {
    const flip = i % 2 === 1;
    const person = walker(`passer ${i}`, i % 4).body;
    return group(person, { x: px + (flip ? 33 : -33), y: top + py - 96, scale: 0.92, flip });
  });
  return art(
    width,
    sceneHeight,
    group(
      streetGround() +
        group(boat().body, { x: 452, y: top + 622, scale: 0.86 }) +
        group(boat().body, { x: 1176, y: top + 626, scale: 0.78 }) +
        shops.slice(0, 4).join('') +
        passers.slice(0, 6).join('') +
        shops.slice(4).join('') +
        passers.slice(6).join('') +
        sunbeams +
        petalsInAir(streetWidth, sceneHeight, 40, 'street petals'),
      { x: -x },
    ),
  );
}

// ---- The city from above

export function cityMap(width = 1500): Art {
  const roll = dice('city map');
  const road = (d: string): string =>
    line(d, '#d9ab82', 78) + line(d, '#fbe9d2', 64) + line(d, '#f0d2b0', 3, 'stroke-dasharray="16 18"');
  const river = (d: string): string =>
    line(d, '#f0dcb4', 158) +
    line(d, '#57afcf', 132) +
    line(d, '#93dadf', 92) +
    line(d, '#ffffff80', 4, 'stroke-dasharray="60 120"');
  const square = (x: number, y: number): string =>
    ellipse(x, y + 4, 152, 46, '#d9ab82') +
    ellipse(x, y, 150, 44, '#fbe9d2') +
    ellipse(x, y, 126, 34, 'none', `${stroke('#f0d2b0', 4)} stroke-dasharray="14 10"`);
  const places = streetPlaces.map(({ name }, i) => ({
    name,
    x: 190 + (i % 4) * 374 + (i > 3 ? 60 : 0),
    y: i < 4 ? 600 + (i % 2) * 90 : 1080 + (i % 2) * 90,
  }));
  const onRoad = (x: number, y: number): boolean =>
    Math.abs(x - 396) < 66 ||
    Math.abs(x - 1130) < 66 ||
    Math.abs(y - 775) < 76 ||
    Math.abs(y - 1272) < 72 ||
    Math.abs(y - 345) < 105;
  const nearShop = (x: number, y: number): boolean =>
    places.some((place) => Math.abs(place.x - x) < 150 && y > place.y - 250 && y < place.y + 70);

  // Everything that stands on the ground is drawn from the back to the front.
  const standing: { y: number; body: string }[] = places.map(({ name, x, y }) => ({
    y,
    body: square(x, y) + group(shop(name).body, { x: x - 126, y: y - 297, scale: 0.7 }),
  }));
  for (let i = 0; i < 260; i++) {
    const [x, y] = [roll.between(0, width), roll.between(70, sceneHeight)];
    if (!onRoad(x, y) && !nearShop(x, y))
      standing.push({
        y,
        body: tree(
          x,
          y,
          roll.between(0.5, 0.8),
          roll.pick(['#7fc084', '#9ad19a', '#8bc98f']),
          roll.chance(0.3) ? '#f9b3c2' : '',
        ),
      });
  }
  for (const [x = 0, y = 0] of [
    [60, 212],
    [138, 226],
    [560, 196],
    [640, 214],
    [880, 190],
    [960, 206],
    [1250, 206],
    [1330, 220],
    [690, 1000],
    [768, 1016],
    [70, 1440],
    [150, 1456],
    [560, 1430],
    [640, 1448],
    [860, 1420],
    [1240, 1440],
    [1322, 1458],
  ]) {
    const tall = roll.between(60, 92);
    standing.push({
      y,
      body:
        ellipse(x + 34, y, 46, 8, '#4a274030') +
        group(
          house(68, tall, roll.pick(['#fbe6cf', '#f9d8d0', '#e6def5']), roll.pick(['#e58a7c', '#8fa5d8', '#d99a6c'])),
          { x, y: y - tall },
        ),
    });
  }
  standing.sort((a, b) => a.y - b.y);

  return art(
    width,
    sceneHeight,
    rect(0, 0, width, sceneHeight, 0, vertical('#c6e8b4', '#a9da9e@50', '#93cf90')) +
      Array.from({ length: 30 }, () =>
        ellipse(
          roll.between(0, width),
          roll.between(0, sceneHeight),
          roll.between(80, 200),
          roll.between(30, 70),
          '#ffffff2a',
        ),
      ).join('') +
      river('M-80 330C260 250 420 440 760 370S1240 240 1600 340') +
      road('M-40 770C300 690 520 850 800 790S1300 690 1560 810') +
      road('M-40 1270C320 1190 560 1340 860 1260S1300 1190 1560 1300') +
      road('M392 -60C350 640 470 900 396 1700') +
      road('M1130 -60C1180 640 1070 960 1136 1700') +
      Array.from({ length: 60 }, () =>
        blossom(
          roll.between(0, width),
          roll.between(460, sceneHeight),
          roll.between(5, 9),
          roll.pick(['#ffffff', '#ffd3da', '#ffe9a8']),
        ),
      ).join('') +
      standing.map(({ body }) => body).join('') +
      group(boat().body, { x: 600, y: 286, scale: 0.8 }) +
      cloud(150, 150, 1.4) +
      cloud(1290, 110, 1.6) +
      cloud(760, 90, 1),
  );
}

// ---- Rooms

const floorBoards = (width: number, y: number, tint: string): string => {
  const lines = Array.from(
    { length: 15 },
    (_, i) =>
      `M${(width / 2 + (i - 7) * (width / 13)).toFixed(0)} ${y}L${(width / 2 + (i - 7) * (width / 5)).toFixed(0)} ${sceneHeight}`,
  ).join('');
  return (
    rect(0, y, width, sceneHeight - y, 0, vertical(darker(tint, 0.08), lighter(tint, 0.35))) +
    line(lines, fade(darker(tint, 0.3), 0.3), 3) +
    rect(0, y, width, 60, 0, vertical('#4a274040', '#4a274000'))
  );
};

const drape = (x: number, y: number, height: number, tint: string, flip: boolean): string =>
  group(
    path(
      `M0 0H96Q92 ${height * 0.36} 40 ${height * 0.56}Q58 ${height * 0.8} 62 ${height}H0Z`,
      horizontal(darker(tint, 0.1), lighter(tint, 0.3), tint),
      stroke(darker(tint, 0.3), 2),
    ) +
      line(
        `M22 0Q24 ${height * 0.4} 16 ${height * 0.55}M52 0Q50 ${height * 0.36} 26 ${height * 0.55}M18 ${height * 0.6}V${height}M38 ${height * 0.62}L44 ${height}`,
        fade(darker(tint, 0.4), 0.35),
        3,
      ) +
      rect(-2, height * 0.53, 48, 14, 6, '#ffd98c', stroke('#c98f4a', 2)),
    { x, y, flip },
  );

const tallWindow = (x: number, y: number, w: number, h: number, tint: string): string =>
  clip(
    path(`M${x} ${y + h}V${y + w / 2}A${w / 2} ${w / 2} 0 0 1 ${x + w} ${y + w / 2}V${y + h}Z`, '#000'),
    rect(x, y, w, h, 0, vertical('#a5dcf4', '#fff3da')) +
      cloud(x + w * 0.35, y + h * 0.3, 0.8) +
      group(skyline(w + 60, 0, '#e9c9d4', `view ${x}`), { x: x - 10, y: y + h, opacity: 0.8 }) +
      tree(x + w * 0.8, y + h + 20, 0.9, '#86c58a', '#f9b3c2'),
  ) +
  path(
    `M${x} ${y + h}V${y + w / 2}A${w / 2} ${w / 2} 0 0 1 ${x + w} ${y + w / 2}V${y + h}Z`,
    'none',
    stroke('#fffaf0', 14),
  ) +
  line(`M${x + w / 2} ${y}V${y + h}M${x} ${y + h * 0.5}H${x + w}`, '#fffaf0', 7) +
  rect(x - 16, y + h, w + 32, 18, 6, vertical('#ffffff', '#e9cfb4')) +
  drape(x - 44, y - 16, h + 60, tint, false) +
  drape(x + w + 44, y - 16, h + 60, tint, true) +
  rect(x - 60, y - 28, w + 120, 16, 8, vertical('#ffe3a8', '#d99a54'));

const wallPaper = (width: number, height: number, tint: string): string => {
  let marks = '';
  for (let y = 60, row = 0; y < height - 90; y += 84, row++)
    for (let x = 40 + (row % 2) * 52; x < width; x += 104)
      marks += blossom(x, y, 11, fade('#ffffff', 0.4), fade('#ffffff', 0.5));
  return (
    rect(0, 0, width, height, 0, vertical(darker(tint, 0.04), lighter(tint, 0.4))) +
    marks +
    rect(0, height - 110, width, 110, 0, vertical('#fffaf0', '#f0d9c0')) +
    line(`M0 ${height - 110}H${width}`, '#dcb48e', 5) +
    Array.from({ length: Math.ceil(width / 125) }, (_, i) =>
      rect(16 + i * 125, height - 88, 93, 66, 8, 'none', stroke('#e6c8a6', 3)),
    ).join('')
  );
};

const chandelier = (x: number, y: number): string =>
  group(
    circle(0, 70, 170, radial('#fff3b870', '#fff3b800')) +
      line('M0 -400V30', '#d99a54', 5) +
      line('M0 30Q-80 30 -90 76M0 30Q80 30 90 76M0 30Q-40 44 -42 84M0 30Q40 44 42 84', '#d99a54', 6) +
      [-90, -42, 42, 90]
        .map(
          (cx) =>
            path(`M${cx - 14} ${76}H${cx + 14}L${cx + 8} 96H${cx - 8}Z`, '#fff3c8', stroke('#d99a54', 2.5)) +
            ellipse(cx, 66, 7, 11, '#ffe08a'),
        )
        .join('') +
      circle(0, 34, 12, '#ffe08a', stroke('#d99a54', 3)),
    { x, y },
  );

const rug = (x: number, y: number, w: number, h: number, tint: string): string =>
  ellipse(x, y, w, h, darker(tint, 0.2)) +
  ellipse(x, y - 4, w, h, tint) +
  ellipse(x, y - 4, w * 0.9, h * 0.86, 'none', stroke('#fff3dc', 5)) +
  ellipse(x, y - 4, w * 0.6, h * 0.56, fade('#fff3dc', 0.35));

const potted = (x: number, y: number, size: number): string =>
  group(
    ellipse(0, 2, 40, 8, '#4a274030') +
      Array.from({ length: 7 }, (_, i) =>
        group(path('M0 0Q-22 -50 0 -110Q22 -50 0 0Z', vertical('#8fd08e', '#4f9a66'), stroke('#3f8058', 2)), {
          y: -56,
          turn: (i - 3) * 24,
        }),
      ).join('') +
      path('M-32 -60H32L24 0H-24Z', vertical('#ffb9a8', '#e0706c'), stroke('#b9474c', 2.5)),
    { x, y, scale: size },
  );

const shelf = (x: number, y: number, w: number, goods: readonly IconName[], tint: string): string =>
  rect(x, y, w, 330, 12, vertical(lighter(tint, 0.3), tint), stroke(darker(tint, 0.4), 4)) +
  [0, 1, 2]
    .map(
      (row) =>
        rect(x + 14, y + 18 + row * 102, w - 28, 88, 6, vertical('#7a4a4a66', '#ffe9c866')) +
        goods
          .map((name, i) =>
            group(iconArt(name).body, {
              x: x + 22 + i * ((w - 44) / goods.length),
              y: y + 38 + row * 102,
              scale: 0.62,
            }),
          )
          .join('') +
        rect(x + 8, y + 100 + row * 102, w - 16, 10, 3, lighter(tint, 0.5)),
    )
    .join('');

const sofa = (x: number, y: number): string => {
  const edge = stroke('#6f58a8', 4);
  const pillow = (px: number, turn: number, light: string, main: string, rim: string): string =>
    rect(px, -124, 74, 66, 14, vertical(light, main), `${stroke(rim, 3)} transform="rotate(${turn} ${px + 37} -91)"`);
  return group(
    ellipse(0, 12, 214, 16, '#4a274038') +
      rect(-170, -150, 340, 130, 40, vertical('#d6c4f8', '#a88fe0'), edge) +
      rect(-200, -96, 62, 110, 26, vertical('#c4aef2', '#9479d4'), edge) +
      rect(138, -96, 62, 110, 26, vertical('#c4aef2', '#9479d4'), edge) +
      rect(-146, -70, 292, 74, 20, vertical('#e0d2fb', '#b8a0ea'), edge) +
      pillow(-120, -10, '#ffd3c8', '#f49a92', '#c4606a') +
      pillow(46, 9, '#fff3c8', '#fbc662', '#c98a3a'),
    { x, y },
  );
};

const wardrobe = (x: number, y: number): string => {
  const edge = stroke('#a5614a', 4);
  const dresses = (['#f47a78', '#5fb6a4', '#a98be6'] as const)
    .map((tint, i) => group(iconArt('dress', tint).body, { x: 20 + i * 46, y: 64, scale: 0.56 }))
    .join('');
  return group(
    ellipse(95, 384, 110, 12, '#4a274038') +
      rect(0, 0, 190, 380, 16, vertical('#f6c9a4', '#d99a78'), edge) +
      path('M10 0Q95 -44 180 0Z', vertical('#ffe3b8', '#e6ae80'), edge) +
      blossom(95, -12, 12, '#f9a5b6') +
      rect(16, 22, 158, 176, 8, vertical('#8a5a5a', '#b98672'), edge) +
      line('M22 58H168', '#ffd98c', 6) +
      dresses +
      rect(16, 214, 158, 70, 8, vertical('#ffdcb8', '#e9b48c'), edge) +
      rect(16, 296, 158, 70, 8, vertical('#ffdcb8', '#e9b48c'), edge) +
      circle(95, 249, 7, '#ffd98c', stroke('#b8651b', 2)) +
      circle(95, 331, 7, '#ffd98c', stroke('#b8651b', 2)),
    { x, y },
  );
};

const vanity = (x: number, y: number): string => {
  const edge = stroke('#a5614a', 4);
  return group(
    ellipse(95, 226, 104, 12, '#4a274038') +
      circle(95, -60, 78, vertical('#ffe3a8', '#d99a54'), edge) +
      circle(95, -60, 63, vertical('#e9f7ff', '#b4dcf2')) +
      line('M60 -40L98 -96M82 -30L116 -78', '#ffffffd0', 8) +
      rect(0, 34, 190, 92, 12, vertical('#ffe3c8', '#e9b48c'), edge) +
      rect(-8, 22, 206, 20, 8, vertical('#fffaf0', '#f0d2b0'), edge) +
      line('M18 126V222M172 126V222', '#c98a68', 14) +
      circle(95, 82, 7, '#ffd98c', stroke('#b8651b', 2)) +
      (['perfume', 'bouquet', 'brush'] as const)
        .map((name, i) => group(iconArt(name).body, { x: 8 + i * 62, y: -36, scale: 0.56 }))
        .join(''),
    { x, y },
  );
};

/** The player's own living room. */
export const home = (): Art =>
  art(
    750,
    sceneHeight,
    wallPaper(750, 900, '#f9cfc8') +
      tallWindow(262, 330, 226, 420, '#f08f8c') +
      floorBoards(750, 900, '#dba57c') +
      path('M250 900L120 1624H640L500 900Z', vertical('#fff3c850', '#fff3c800')) +
      chandelier(375, 210) +
      wardrobe(10, 560) +
      vanity(552, 716) +
      rug(375, 1190, 310, 96, '#ee8f8c') +
      sofa(375, 1130) +
      group(
        rect(-84, -14, 168, 18, 9, vertical('#ffe3c8', '#e0a878'), stroke('#a5614a', 4)) +
          line('M-52 6L-62 60M52 6L62 60', '#b9785a', 11) +
          group(iconArt('tea').body, { x: -62, y: -66, scale: 0.56 }) +
          group(iconArt('cake').body, { x: 8, y: -68, scale: 0.58 }),
        { x: 375, y: 1240 },
      ) +
      potted(66, 1400, 1.3) +
      potted(690, 1400, 1.3),
  );

const trades: Record<ShopName, readonly [tint: string, wall: string, ...goods: IconName[]]> = {
  boutique: ['#e8808a', '#fbd0c8', 'dress', 'shoes', 'hanger'],
  jeweller: ['#9a7fdc', '#ded0f8', 'ring', 'necklace', 'diamond'],
  teahouse: ['#4f9f80', '#f6e0bc', 'tea', 'leaf', 'cake'],
  perfumery: ['#e58aa6', '#fcd8e2', 'perfume', 'flower', 'mirror'],
  patisserie: ['#62c39a', '#d2f0e0', 'cake', 'candy', 'fruit'],
  florist: ['#6cb870', '#e4f2cc', 'flower', 'bouquet', 'sprout'],
  bookshop: ['#6f93d0', '#f4cdb8', 'book', 'map', 'contract'],
  emporium: ['#e0a050', '#fbe6c6', 'gift', 'crown', 'silk'],
};

/** Inside one of the shops: shelves, counter and a wide floor for customers. */
export function shopInterior(name: ShopName): Art {
  const [tint, paper, ...goods] = trades[name];
  const wood = mix(tint, '#c98a5a', 0.55);
  return art(
    750,
    sceneHeight,
    wallPaper(750, 640, paper) +
      group(awningCloth(750, 74, 15, tint, '#fffaf0'), { y: 150 }) +
      shelf(36, 260, 210, goods, wood) +
      shelf(504, 260, 210, [...goods].reverse(), wood) +
      floorBoards(750, 640, mix('#e6b48c', tint, 0.12)) +
      chandelier(375, 210) +
      circle(375, 420, 66, '#ffe3a8', stroke('#c98a4a', 5)) +
      circle(375, 420, 54, '#fffaf0') +
      group(iconArt(goods[0] ?? 'shop').body, { x: 335, y: 380, scale: 0.8 }) +
      rect(226, 616, 298, 118, 14, vertical(lighter(wood, 0.3), wood), stroke(darker(wood, 0.4), 4)) +
      rect(212, 594, 326, 32, 10, vertical('#fffaf0', '#f0d2b0'), stroke(darker(wood, 0.3), 3)) +
      goods.map((icon, i) => group(iconArt(icon).body, { x: 262 + i * 82, y: 536, scale: 0.62 })).join('') +
      blossom(375, 680, 24, '#fff3dc') +
      rug(375, 1090, 300, 110, lighter(tint, 0.2)) +
      potted(60, 760, 1.1) +
      potted(692, 760, 1.1) +
      potted(56, 1420, 1.4) +
      potted(700, 1430, 1.4),
  );
}

// ---- Login and quiet pages

const branch = (flip: boolean): string =>
  group(
    line('M-20 40Q120 60 210 150M60 56Q110 110 120 190M130 86Q190 70 250 84', '#8a5a50', 9) +
      [
        [30, 50],
        [74, 64],
        [110, 96],
        [122, 150],
        [120, 190],
        [150, 104],
        [186, 134],
        [212, 152],
        [180, 78],
        [224, 78],
        [250, 86],
        [90, 40],
        [10, 70],
        [60, 96],
      ]
        .map(([x = 0, y = 0], i) =>
          blossom(x, y, 15 + (i % 4) * 4, ['#f9a5b6', '#ffc9d2', '#ffe3e6'][i % 3] ?? '#fff', '#f6b04c'),
        )
        .join(''),
    flip ? { x: 750, flip } : {},
  );

/** A bank of flowers in a lower corner: frames a picture and gives it depth. */
const flowerBed = (x: number, flip: boolean): string =>
  group(
    [
      [20, 60, 70],
      [96, 96, 56],
      [-10, 0, 56],
      [150, 130, 36],
    ]
      .map(([cx = 0, cy = 0, r = 0]) => circle(cx, cy, r, vertical('#8fcb98', '#5fa374')))
      .join('') +
      [
        [8, 4, 26],
        [58, 40, 30],
        [110, 74, 24],
        [20, 76, 28],
        [150, 112, 18],
        [78, 104, 26],
        [-8, 44, 20],
        [44, -6, 15],
      ]
        .map(([fx = 0, fy = 0, size = 0], i) =>
          blossom(fx, fy, size, ['#f9a5b6', '#ffffff', '#ffc9d2', '#f58d98'][i % 4] ?? '#fff', '#ffd98c'),
        )
        .join(''),
    { x: flip ? x + 34 : x - 34, y: top + 1232, flip },
  );

/** The opening picture: the owner of the street before her shops at sunrise. */
export function login(): Art {
  const look = {
    ...lookOf('owner', false),
    hair: '#6b4238',
    eyes: '#8a5234',
    fringe: 'airy',
    back: 'wavy',
    ornament: 'blossoms',
    accent: '#f47a78',
  } as const;
  const sideShops = (
    [
      ['boutique', -70, 0.98],
      ['emporium', 468, 0.98],
    ] as const
  ).map(([name, x, scale]) => group(shop(name).body, { x, y: top + 560 - 60, scale }));
  return art(
    750,
    sceneHeight,
    sky(750, true) +
      circle(375, top + 420, 380, radial('#fff6d8', '#ffe9c080@40', '#ffe9c000')) +
      cloud(110, top + 210, 1.2) +
      cloud(640, top + 280, 1.4) +
      hills(750, top + 640, 170, '#cfd3e4', 'login') +
      group(skyline(750, top + 690, '#e9bfcc', 'login town'), { opacity: 0.8 }) +
      group(
        tree(250, top + 900, 1.3, '#9ad19a', '#f9b3c2') +
          tree(506, top + 900, 1.3, '#9ad19a', '#f9b3c2') +
          sideShops.join(''),
      ) +
      paving(top + 900, 700, 750) +
      ellipse(375, top + 1120, 190, 26, '#4a274040', blurred(10)) +
      ellipse(375, top + 640, 300, 420, fade('#fff6d8', 0.75), blurred(40)) +
      group(dressed(look, [garment('dress', 'hero 12')]), { x: 375, y: top + 512, scale: 1.5 }) +
      group(branch(false) + branch(true), { y: top - 20 }) +
      petalsInAir(210, sceneHeight, 16, 'left petals') +
      group(petalsInAir(210, sceneHeight, 16, 'right petals'), { x: 540 }) +
      rect(0, top + 860, 750, 700, 0, vertical('#7a3f5a00', '#7a3f5a90')) +
      flowerBed(0, false) +
      flowerBed(750, true),
  );
}

/** Behind pages of lists and cards: quiet, so that panels stand out. */
export function pageGround(tint = '#f6b8ae'): Art {
  let marks = '';
  for (let y = 40, row = 0; y < sceneHeight; y += 96, row++)
    for (let x = (row % 2) * 62; x < 790; x += 124)
      marks += blossom(x, y, 17, fade('#ffffff', 0.2), fade('#ffffff', 0.25));
  return art(
    750,
    sceneHeight,
    rect(0, 0, 750, sceneHeight, 0, vertical(lighter(tint, 0.25), tint, lighter(tint, 0.4))) +
      marks +
      circle(375, 420, 460, radial('#ffffff80', '#ffffff00')),
  );
}

/** Behind a single person: a round garden window with blossoms. */
export function portraitGround(tint = '#f79bb4'): Art {
  const ring = (r: number, width: number, colour: string): string => circle(375, 620, r, 'none', stroke(colour, width));
  const spray = [
    [88, 470, 30],
    [64, 530, 20],
    [112, 412, 22],
    [82, 600, 16],
    [656, 740, 28],
    [690, 680, 20],
    [640, 806, 20],
    [610, 850, 15],
    [140, 360, 14],
    [694, 620, 14],
  ]
    .map(([x = 0, y = 0, size = 0], i) => blossom(x, y, size, i % 2 ? '#ffffff' : lighter(tint, 0.35), '#ffd98c'))
    .join('');
  return art(
    750,
    sceneHeight,
    rect(0, 0, 750, sceneHeight, 0, vertical(lighter(tint, 0.3), lighter(tint, 0.62), lighter(tint, 0.4))) +
      circle(375, 620, 318, vertical('#b9e4f4', '#fff3da')) +
      clip(
        circle(375, 620, 318, '#000'),
        cloud(210, 500, 1.1) +
          cloud(560, 430, 0.9) +
          hills(750, 800, 120, '#cfe6cf', 'garden') +
          tree(170, 900, 1.6, '#9ad19a', '#f9b3c2') +
          tree(590, 910, 1.8, '#8fcb98', '#ffd3da'),
      ) +
      ring(322, 26, lighter(tint, 0.7)) +
      ring(322, 16, '#fffaf0') +
      ring(306, 3, '#e9b878') +
      ring(338, 3, '#e9b878') +
      spray,
  );
}

/** A festive ground for rewards and offers. */
export function festiveGround(tint: string): Art {
  const rays = Array.from({ length: 14 }, (_, i) =>
    group(path('M0 0L-90 -1200H90Z', '#ffffff20'), { x: 375, y: 620, turn: i * (360 / 14) }),
  ).join('');
  return art(
    750,
    sceneHeight,
    rect(0, 0, 750, sceneHeight, 0, radial(lighter(tint, 0.65), `${lighter(tint, 0.25)}@55`, darker(tint, 0.12))) +
      rays +
      petalsInAir(750, sceneHeight, 30, `festive ${tint}`),
  );
}
