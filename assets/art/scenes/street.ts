import { dayOnly, nightOnly } from '../light';
import { type ShopName, shop, shopNames } from '../shops';
import { lantern } from '../shops/parts';
import { shadedRect } from '../solids';
import {
  type Art,
  art,
  circle,
  clip,
  cropStrip,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  type Size,
  scaledArt,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { smallPerson, walker } from '../walkers';
import { streetLamp } from './houses';
import { cloud, daySky, hills, petalsInAir, ripples, sceneHeight, sceneTop, skyline, tree } from './nature';
import { hedge } from './plants';

const streetWidth = 1500;
/** Vertical position (y) of the flowers and lanterns in front of all shops. */
const FOREGROUND_Y = sceneTop + 1186;
const POSTS = [16, 384, 750, 1116, 1482] as const;
/** Position and scale of each shop. `x` and `y` are the middle of its front step. */
export const streetShops: readonly {
  readonly name: ShopName;
  readonly x: number;
  readonly y: number;
  readonly scale: number;
}[] = shopNames.map((name, index) => ({
  name,
  x: index < 4 ? 190 + index * 366 : 200 + (index - 4) * 366,
  y: sceneTop + (index < 4 ? 540 : 1020),
  scale: index < 4 ? 0.9 : 0.95,
}));

/** Joints between stones as an SVG path. Every second row is shifted by half a stone. */
export function pavingJoints(top: number, rows: number, width: number, stone: Size): string {
  return drawMany(rows, (row) => {
    const y = top + row * stone.height;
    const shift = row % 2 ? stone.width / 2 : 0;
    const upright = drawMany(
      Math.ceil((width - shift) / stone.width),
      (i) => `M${shift + i * stone.width} ${y}v${stone.height}`,
    );
    return `M0 ${y}H${width}${upright}`;
  });
}

/** Size of a flagstone at the far edge of the paving. */
const SLAB = { width: 58, height: 17 } as const;

/** Flagstones in perspective, some of them in a different colour. */
export const paving = (y: number, height: number, width: number): string => {
  const roll = seededRandom(`paving ${width}`);
  // Distance in pixels from the far edge of the paving up to the vanishing point.
  const depth = width * 0.9;
  const near = (row: number): number => 1 / (1 - (row * SLAB.height) / depth);
  const at = (row: number): number => y + depth * (near(row) - 1);
  let [gaps, stones] = ['', ''];
  for (let row = 0; at(row) < y + height; row++) {
    const [top, bottom] = [at(row).toFixed(1), at(row + 1).toFixed(1)];
    const x = (i: number, edge: number): string =>
      (width / 2 + (i + (row % 2) / 2) * SLAB.width * near(edge)).toFixed(1);
    const reach = Math.ceil(width / 2 / SLAB.width / near(row)) + 1;
    gaps += `M0 ${top}H${width}`;
    for (let i = -reach; i < reach; i++) {
      gaps += `M${x(i, row)} ${top}L${x(i, row + 1)} ${bottom}`;
      if (!roll.chance(0.2)) continue;
      const stone = `M${x(i, row)} ${top}H${x(i + 1, row)}L${x(i + 1, row + 1)} ${bottom}H${x(i, row + 1)}Z`;
      stones += path(stone, roll.pick(['#fff4e090', '#e3b48c50', '#eab3a040']));
    }
  }
  return (
    rect(0, y, width, height, 0, verticalGradient('#f9e2c8', '#eecba8')) +
    clip(
      rect(0, y, width, height, 0, '#000'),
      stones + group(line(gaps, '#fff6e880', 2), { y: 2 }) + line(gaps, '#cf9c7690', 2),
    )
  );
};

const canal = (y: number, height: number, width: number): string => {
  const light = ripples(seededRandom('ripples'), 46, { right: width, top: y + 14, bottom: y + height });
  return (
    rect(0, y, width, height, 0, verticalGradient('#5eb3cf', '#8fd6dc@45', '#b9e9e0')) +
    line(light, '#ffffff80', 3) +
    nightOnly(
      line(light, emissiveGradient('#ffd08a90'), 4) +
        drawMany(Math.ceil(width / 92), (i) =>
          ellipse(i * 92 + 10, y + height * 0.45, 16, height * 0.5, glow('#ffcf8a80', '#ffb86a00')),
        ),
    ) +
    rect(0, y - 12, width, 18, 0, verticalGradient('#f4d9bf', '#c99b82')) +
    rect(0, y + 6, width, 12, 0, verticalGradient('#4a274055', '#4a274000'))
  );
};

const bridgeShadow = (x: number, y: number): string =>
  path(`M${x - 62} ${y + 20}L${x - 84} ${y + 160}H${x + 84}L${x + 62} ${y + 20}Z`, '#2f7f9a50');

const bridge = (x: number, y: number): string => {
  const rail = (side: number): string =>
    drawEach(
      [0, 1, 2, 3],
      (i) =>
        line(`M${x + side * (46 + i * 4)} ${y + 4 + i * 50}v-30`, '#c4656a', 8) +
        circle(x + side * (46 + i * 4), y - 28 + i * 50, 7, '#ffd98c', stroke('#c98a4a', 2)),
    ) +
    line(`M${x + side * 46} ${y - 14}L${x + side * 58} ${y + 138}`, '#b9525c', 9) +
    line(`M${x + side * 46} ${y - 16}L${x + side * 58} ${y + 136}`, '#f3958a', 5);
  return (
    path(
      `M${x - 46} ${y}H${x + 46}L${x + 60} ${y + 166}H${x - 60}Z`,
      verticalGradient('#f6dcc0', '#fff0dc@45', '#e9c4a0'),
    ) +
    drawMany(8, (i) => line(`M${x - 47 - i * 1.6} ${y + 12 + i * 20}H${x + 47 + i * 1.6}`, '#d9ab8290', 2)) +
    rail(-1) +
    rail(1)
  );
};

/** Foot bridge, 140 x 214. A separate picture, so that boats can pass below the bridge. The far end is at y 44. */
export const streetBridge = (): Art => art(140, 214, bridge(70, 44));

const boatParts = {
  sails:
    ellipse(110, 132, 96, 9, '#2f7f9a40') +
    rect(106, 12, 7, 84, 3, verticalGradient('#c98a5a', '#8f5a44')) +
    path('M114 16Q176 42 168 90H114Z', verticalGradient('#fffaf0', '#ffe3c4'), stroke('#c98a6a', 2.5)) +
    path('M114 34Q158 50 160 66H114Z', '#f47a78') +
    path('M104 24Q60 44 58 90H104Z', verticalGradient('#ffd9c8', '#f7a598'), stroke('#c97a6a', 2.5)),
  goods: [
    [62, '#f47a78'],
    [86, '#fbb437'],
    [128, '#5fb6a4'],
    [150, '#a98be6'],
  ].map(([x, tint]) =>
    rect(
      Number(x) - 11,
      82,
      23,
      20,
      5,
      verticalGradient(lighter(String(tint), 0.35), String(tint)),
      stroke(darker(String(tint), 0.4), 2),
    ),
  ),
  hull:
    path('M18 96H202Q192 132 158 134H62Q28 132 18 96Z', verticalGradient('#d99a6c', '#a5614a'), stroke('#7f4a3e', 3)) +
    line('M24 106H196', '#ffe3b8', 4) +
    line('M30 138Q60 130 90 138T150 138T196 136', '#ffffff90', 4),
} as const;

/** Small trading boat, 220 x 150. */
export const boat = (): Art => art(220, 150, boatParts.sails + boatParts.goods.join('') + boatParts.hull);

/** Boat that brings the player to the city in the opening animation. Drawn at double size for close-ups. */
export const arrivingBoat = (): Art =>
  scaledArt(
    2,
    art(
      220,
      210,
      group(
        boatParts.sails +
          boatParts.goods.slice(0, 2).join('') +
          group(smallPerson('owner'), { x: 148, y: 114, scale: 0.86 }) +
          boatParts.hull,
        { y: 60 },
      ),
    ),
  );

const sky = (): string =>
  daySky(streetWidth) +
  dayOnly(circle(610, sceneTop + 170, 250, radialGradient('#fff6d0e0', '#fff6d000'))) +
  drawEach(
    [
      [110, 90, 1.1],
      [470, 40, 0.8],
      [760, 120, 1.3],
      [1130, 60, 1],
      [1420, 130, 0.9],
    ],
    ([x = 0, y = 0, size = 1]) => cloud(x, sceneTop + y, size),
  );

const town = (): string =>
  hills(streetWidth, sceneTop + 440, 190, '#b9dccb', 'far hills') +
  group(skyline(streetWidth, sceneTop + 452, '#e9c9d4', 'far town'), { opacity: 0.75 }) +
  hills(streetWidth, sceneTop + 500, 60, '#a5d3a8', 'near hills') +
  drawMany(11, (i) =>
    tree(30 + i * 150, sceneTop + 522, 1 + (i % 3) * 0.18, i % 2 ? '#8fcb98' : '#7dbf8c', i % 3 ? '' : '#f9b3c2'),
  );

const quays = (): string =>
  paving(sceneTop + 505, 122, streetWidth) +
  canal(sceneTop + 627, 150, streetWidth) +
  rect(0, sceneTop + 770, streetWidth, 22, 0, verticalGradient('#f9e2c8', '#c99b82')) +
  rect(0, sceneTop + 790, streetWidth, 300, 0, verticalGradient('#a5d69a', '#c9e6ac')) +
  drawEach([374, 740, 1106, 1472], (x) => bridgeShadow(x, sceneTop + 622) + bridge(x, sceneTop + 622)) +
  paving(sceneTop + 975, 520, streetWidth) +
  drawMany(5, (i) =>
    tree(10 + i * 366, sceneTop + 976, 1.25, i % 2 ? '#86c58a' : '#9ad19a', i % 2 ? '#ffd3da' : '#f9b3c2'),
  ) +
  drawEach([10, 374, 740, 1106], (x) => streetLamp(x, sceneTop + 574)) +
  drawEach([16, 384, 750, 1116], (x) => streetLamp(x, sceneTop + 1040, 1.1)) +
  nightOnly(drawEach(streetShops, ({ x, y }) => ellipse(x, y + 22, 200, 52, glow('#ffcf8a90', '#ffa86a00'))));

/** Flowers and lanterns in the foreground. Only tall screens show them. */
const foreground = (): string =>
  nightOnly(drawEach(POSTS, (x) => ellipse(x, FOREGROUND_Y - 6, 200, 64, glow('#ffcf8aa0', '#ffa86a00')))) +
  drawEach([200, 567, 933, 1300], (x, i) => {
    const bloom = ['#f9a5b6', '#ffd98c', '#c9b0f2', '#ffb9a0'][i]!;
    return (
      ellipse(x, FOREGROUND_Y + 6, 140, 14, '#4a274038') +
      hedge(x - 119, FOREGROUND_Y - 40, 238, '#7fc084', bloom) +
      shadedRect(x - 128, FOREGROUND_Y - 46, 256, 48, 8, '#d99a6c') +
      rect(x - 116, FOREGROUND_Y - 30, 232, 5, 2, '#ffe3b880')
    );
  }) +
  drawEach(POSTS, (x) => ellipse(x, FOREGROUND_Y + 4, 26, 6, '#4a274050') + lantern(x, FOREGROUND_Y - 42, 1.7));

const streetGround = (): string => sky() + town() + quays() + foreground();

/** Vertical strip of the street without its shops. The game loads the background in such tiles. */
export const streetTile = (index: number, width = 375): Art =>
  cropStrip(art(streetWidth, sceneHeight, streetGround()), index * width, width);

const sunbeams = dayOnly(
  drawEach(
    [
      [700, 120, 0.16],
      [860, 70, 0.12],
      [560, 60, 0.1],
      [1010, 150, 0.1],
    ],
    ([x = 0, w = 0, opacity = 0]) =>
      path(
        `M${x} 0H${x + w}L${x - 620 + w * 2.4} ${sceneHeight}H${x - 760}Z`,
        verticalGradient(withAlpha('#fffbe0', opacity * 2), withAlpha('#fffbe0', 0)),
      ),
  ),
);

/** Sunbeams over the whole street. Drawn at a quarter of their size, since they have no sharp edges. */
export const streetSunlight = (): Art => scaledArt(1 / 4, art(streetWidth, sceneHeight, sunbeams));

/** Part of the street with shops, people and boats. `x` is its left edge, `width` one screen by default. */
export function streetScene(x = 0, width = 750): Art {
  const shops = streetShops.map((place) =>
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
    return group(person, { x: px + (flip ? 33 : -33), y: sceneTop + py - 96, scale: 0.92, flip });
  });
  return art(
    width,
    sceneHeight,
    group(
      streetGround() +
        group(boat().body, { x: 452, y: sceneTop + 622, scale: 0.86 }) +
        group(boat().body, { x: 1176, y: sceneTop + 626, scale: 0.78 }) +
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
