import { dyes } from '../dyes';
import { iconArt } from '../icons';
import { blossom, giltEdge } from '../ornaments';
import { sunburst } from '../posters';
import {
  type Art,
  art,
  circle,
  clip,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  group,
  horizontalGradient,
  line,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { bunting, lanterns } from './festive';
import { streetLamp } from './houses';
import { cloud, daySky, hills, petalsInAir, sceneHeight, sceneTop, skyline, tree } from './nature';
import { redPacket } from './packets';

const WIDTH = 750;
/** Vertical position (y) at which the paving begins. */
const GROUND = 860;

/** Paving of the city square, in perspective: rings and rays around the middle. */
const paving = (): string => {
  const square = rect(0, GROUND, WIDTH, sceneHeight - GROUND, 0, verticalGradient('#fdebd4', '#f3cfab@40', '#e8bd98'));
  const rings = [150, 250, 360, 480, 620].map((r) => ellipse(375, 1010, r, r * 0.34, 'none', stroke('#d9ab8260', 4)));
  const rays = drawMany(24, (i) => {
    const turn = (i * Math.PI) / 12;
    const at = (r: number): string =>
      `${(375 + Math.cos(turn) * r).toFixed(0)} ${(1010 + Math.sin(turn) * r * 0.34).toFixed(0)}`;
    return `M${at(150)}L${at(760)}`;
  });
  return square + clip(square, line(rays, '#d9ab8245', 3) + rings.join(''));
};

/** Backdrop of the views about the spokesman, the player who leads the wealth ranking: a festive city square. */
export const morningSquare = (): Art =>
  art(
    WIDTH,
    sceneHeight,
    daySky(WIDTH, true) +
      circle(375, 560, 420, radialGradient('#fff6d0e0', '#ffe9b070@50', '#ffe9b000')) +
      cloud(120, sceneTop + 210, 1) +
      cloud(650, sceneTop + 150, 1.2) +
      hills(WIDTH, 800, 200, '#c3e2cf', 'square far') +
      skyline(WIDTH, 850, '#f4c6b0', 'square town') +
      drawEach([-4, 120, 640, 760], (x, i) => tree(x, GROUND + 10, 1.5, i % 2 ? '#9ad19a' : '#86c58a', '#f9b3c2')) +
      paving() +
      drawEach([70, 680], (x) => streetLamp(x, GROUND + 70, 1.3)) +
      lanterns([-10, 420], [385, 400], 6, '#f2605a') +
      lanterns([365, 400], [760, 420], 6, '#f2605a') +
      bunting(sceneTop + 150, WIDTH, ['#f9a5b6', '#ffd98c', '#9fd3a4', '#b9a3ea']) +
      petalsInAir(WIDTH, sceneHeight, 34, 'square'),
  );

/** Broad step with gilded panels and a row of lamps. The wealthiest players stand on these steps. */
function terrace([y, half, panels]: readonly [y: number, half: number, panels: number]): string {
  const wide = (2 * half) / panels;
  return (
    rect(350 - half, y, 2 * half, 840 - y, 0, verticalGradient('#fff6e4', '#f6d6ae@40', '#e9b88a')) +
    drawMany(panels, (i) => {
      const x = 350 - half + i * wide + 12;
      return (
        rect(x, y + 30, wide - 24, 250, 14, verticalGradient('#ffe9cf', '#f4c9a0'), stroke('#e0a45c', 3)) +
        blossom(x + wide / 2 - 12, y + 84, 26, '#f79bb4', '#fff3c8')
      );
    }) +
    rect(350 - half, y + 8, 2 * half, 14, 0, verticalGradient('#a8623a60', '#a8623a00')) +
    rect(350 - half - 10, y - 10, 2 * half + 20, 22, 9, verticalGradient('#fff0bf', '#e9a94c'), stroke('#b9742e', 2)) +
    drawMany(Math.round(half / 22), (i) =>
      circle(
        350 - half + 12 + (i * (2 * half - 24)) / (Math.round(half / 22) - 1),
        y + 1,
        4,
        emissiveGradient('#fffdf0', '#ffdf8a'),
      ),
    )
  );
}

/** Half the width of the carpet at height `y`. */
const carpet = (y: number): number => 62 + ((y - 358) * 58) / 482;

/** Stairs with a red carpet, 700 x 840. Views place the leaders of the wealth ranking on them. */
export function wealthStair(): Art {
  const roll = seededRandom('wealth stair');
  const curtain =
    path('M-20 0H118Q112 380 -20 720Z', horizontalGradient('#b93c56', '#ee7c78@50', '#c8475c')) +
    line('M20 0Q22 340 -12 640M54 0Q56 330 10 580M88 0Q88 300 40 500', '#8f2f4750', 7);
  const treads = drawMany(15, (i) => {
    const y = 392 + i * 30;
    return (
      line(`M${350 - carpet(y)} ${y}H${350 + carpet(y)}`, '#8f2f4770', 5) +
      line(`M${350 - carpet(y)} ${y + 5}H${350 + carpet(y)}`, '#ffb0a880', 3)
    );
  });
  return art(
    700,
    840,
    clip(
      rect(0, 0, 700, 840, 26, '#000'),
      rect(0, 0, 700, 840, 0, verticalGradient('#f58d84', '#f9b59c@50', '#fbd9bc')) +
        sunburst(350, 330, 620, dyes.rose) +
        circle(350, 250, 260, radialGradient('#fff6d0d0', '#ffe9b000')) +
        curtain +
        group(curtain, { x: 700, flip: true }) +
        drawEach(
          [
            [366, 150, 3],
            [424, 270, 4],
            [736, 346, 4],
          ] as const,
          terrace,
        ) +
        path(`M${350 - carpet(358)} 358H${350 + carpet(358)}L470 840H230Z`, verticalGradient('#f0707a', '#c8435a')) +
        treads +
        line('M288 358L230 840M412 358L470 840', '#ffd98c', 8) +
        drawMany(40, () =>
          circle(
            roll.between(20, 680),
            roll.between(20, 660),
            roll.between(2, 5),
            withAlpha(roll.pick(['#ffe9a8', '#ffffff', '#ffc4d4']), 0.8),
          ),
        ),
    ),
  );
}

/** Pedestal for a player's figure, 220 x 130. The front has room for the player's title. */
export const pedestal = (): Art =>
  art(
    220,
    130,
    ellipse(110, 118, 108, 12, '#4a274050') +
      rect(6, 88, 208, 32, 9, verticalGradient('#fff3dc', '#dfae82'), stroke('#a9714a', 2)) +
      path('M26 30H194L202 92H18Z', verticalGradient('#fffaf0', '#f0caa2'), stroke('#a9714a', 2)) +
      rect(14, 18, 192, 20, 8, verticalGradient('#ffe9b0', '#e9a94c'), giltEdge) +
      drawEach([22, 198], (x) => blossom(x, 88, 13, '#f79bb4', '#fff3c8')),
  );

/** Red packet with a gift from the spokesman, 600 x 800. The view adds the seal as a button. */
export const spokesmanPacket = (): Art =>
  art(
    600,
    800,
    redPacket([330, 520]) +
      group(iconArt('flower').body, { x: 60, y: 690, scale: 0.6, opacity: 0.7 }) +
      group(iconArt('flower').body, { x: 480, y: 690, scale: 0.6, opacity: 0.7 }),
  );

/** Golden seal that opens the spokesman's red packet, 180 x 180. */
export const spokesmanSeal = (): Art =>
  art(
    180,
    180,
    circle(90, 94, 82, '#4a274050') +
      circle(90, 88, 82, emissiveGradient('#fffdf0', '#ffc34d'), stroke('#b9742e', 3)) +
      circle(90, 88, 66, 'none', stroke('#fff3c8', 5)) +
      group(iconArt('coin').body, { x: 40, y: 38 }),
  );
