import { applyLight, lights } from '../light';
import { type ShopName, shop } from '../shops';
import {
  type Art,
  art,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  path,
  rect,
  scaledArt,
  seededRandom,
  verticalGradient,
} from '../svg';
import { lanterns } from './festive';
import { streetLamp } from './houses';
import { daySky, PETAL_SHAPE, sceneHeight, skyline, tree } from './nature';
import { paving } from './street';

const WIDTH = 2250;
/** Y at which the pavement begins. People walk below it. */
const KERB = 812;
const SHOPS: readonly ShopName[] = ['florist', 'teahouse', 'boutique', 'emporium', 'jeweller', 'patisserie'];
const CLOTHS = ['#f2605a', '#fbb04e', '#e8739a'] as const;

const shops = drawEach(SHOPS, (name, i) =>
  group(shop(name).body, { x: i * 375 - 2, y: KERB - 424 * 1.06 + 6, scale: 1.06 }),
);

const between = drawMany(7, (i) => tree(i * 375, KERB - 6, 1.5, '#7fc58c', i % 2 ? '#f9b3c2' : '#ffe0d0'));

/** Cords with lanterns across the street. */
const cords = drawMany(6, (i) =>
  lanterns([i * 450 - 80, 330 + (i % 2) * 46], [i * 450 + 420, 376 - (i % 2) * 46], 6, CLOTHS[i % 3]!),
);

/** Light of lamps and shop windows on the pavement. */
const lightPools = (): string => {
  const roll = seededRandom('pools of light');
  return drawMany(22, (i) => {
    const y = KERB + 60 + (i % 4) * 200 + roll.between(-40, 40);
    return ellipse(
      i * 106 + roll.between(-30, 30),
      y,
      150 + (i % 4) * 34,
      34 + (i % 4) * 12,
      glow('#ffd08a66', '#ffb86a00'),
    );
  });
};

const fallenPetals = (): string => {
  const roll = seededRandom('fallen petals');
  return drawMany(110, () =>
    group(path(PETAL_SHAPE, emissiveGradient(roll.pick(['#f7a8bd', '#ffd3da', '#ffe3c0']))), {
      x: roll.between(0, WIDTH),
      y: roll.between(KERB + 40, sceneHeight),
      turn: roll.between(0, 360),
      scale: roll.between(0.7, 1.5),
    }),
  );
};

/**
 * Scale of the picture. It is three screens wide, so full size would take too much memory, and a background needn't be
 * sharp.
 */
const SIZE = 2 / 3;

/** Shopping street at night during the lantern festival, three screens wide. The lower half is left free for people. */
export function lanternStreet(): Art {
  const street =
    daySky(WIDTH) +
    skyline(WIDTH, KERB - 130, '#e9c9d4', 'lantern town') +
    between +
    shops +
    paving(KERB, sceneHeight - KERB, WIDTH) +
    rect(0, KERB, WIDTH, 16, 0, verticalGradient('#fff0dc', '#c99b82')) +
    rect(0, KERB + 16, WIDTH, 60, 0, verticalGradient('#4a274055', '#4a274000')) +
    lightPools() +
    drawMany(7, (i) => streetLamp(i * 375, KERB + 30, 1.5)) +
    cords +
    fallenPetals();
  return scaledArt(SIZE, art(WIDTH, sceneHeight, applyLight(street, lights.night)));
}
