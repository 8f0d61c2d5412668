import { blossom } from './ornaments';
import { placedIcon, standingPerson } from './posters';
import { cloud, skyline, tree } from './scenes/nature';
import { shadedLine, shadedPath, shadedRect, wood } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  clipEach,
  darker,
  drawEach,
  ellipse,
  group,
  lighter,
  line,
  path,
  radialGradient,
  rect,
  verticalGradient,
  withAlpha,
} from './svg';

const [WIDTH, HEIGHT] = [690, 740];
const CARD = '#e0a869';
const RIBBON = '#f2606a';

/** Cardboard box with a ribbon, standing on y = 0. */
const packet = (width: number, height: number, tint = CARD, ribbon = RIBBON): string =>
  shadedRect(-width / 2, -height, width, height, 12, tint) +
  rect(-width / 2 + 3, -height + height * 0.26, width - 6, 5, 0, withAlpha(darker(tint, 0.3), 0.4)) +
  shadedRect(-width * 0.08, -height, width * 0.16, height, 4, ribbon);

/** Background of the gift delivery, 690 x 740: a porter among parcels. Views add the player's own parcel. */
export function giftDeliveryScene(): Art {
  const frame = rect(0, 0, WIDTH, HEIGHT, 22, '#000');
  const layers = [
    rect(0, 0, WIDTH, HEIGHT, 0, verticalGradient('#8fd0f0', '#dff3f3@48', '#fff0d2@66')),
    circle(345, 330, 330, radialGradient('#fffbe6', withAlpha('#fff6cf', 0))) +
      cloud(90, 120, 0.9) +
      cloud(600, 90, 0.75),
    skyline(WIDTH, 560, '#f0c9bd', 'express'),
    tree(34, 570, 1.05, '#86c58a', '#ffc6d2') + tree(664, 570, 1.15, '#78bb86', '#ffd3dc'),
    path(`M0 556Q345 530 690 556V740H0Z`, verticalGradient('#f6dcae', '#dfb27e')) +
      line('M-10 660Q345 620 700 660', withAlpha('#b98655', 0.25), 8) +
      line('M-10 720Q345 690 700 720', withAlpha('#b98655', 0.25), 10),
    clip(rect(0, 0, WIDTH, 640, 0, '#000'), group(standingPerson('porter'), { x: 345, y: 212, scale: 1.18 })),
    ellipse(118, 676, 130, 16, withAlpha('#7a4a3c', 0.26)) +
      group(packet(150, 118), { x: 108, y: 672 }) +
      group(packet(112, 84, '#f0c48a', '#7f9fe6'), { x: 96, y: 556 }) +
      placedIcon('mail', 206, 644, 0.7, -8),
    ellipse(580, 676, 130, 16, withAlpha('#7a4a3c', 0.26)) +
      group(packet(136, 140, '#eab978', '#58b893'), { x: 590, y: 672 }) +
      group(packet(92, 70, CARD, '#a98be6'), { x: 604, y: 534 }) +
      placedIcon('flower', 496, 642, 0.74, 8),
  ];
  return art(WIDTH, HEIGHT, clipEach(frame, layers));
}

/** The player's parcel, 300 x 280. The round window on its front shows the gift. */
export const parcel = (): Art =>
  art(
    300,
    280,
    ellipse(150, 264, 140, 14, withAlpha('#7a4a3c', 0.34)) +
      shadedRect(24, 96, 252, 168, 18, CARD) +
      shadedRect(126, 96, 48, 168, 4, RIBBON) +
      shadedRect(10, 72, 280, 52, 14, lighter(CARD, 0.12)) +
      shadedRect(122, 72, 56, 52, 4, lighter(RIBBON, 0.1)) +
      shadedPath('M150 74Q92 4 58 26Q40 52 74 70Q108 82 150 74Z', RIBBON, 60) +
      shadedPath('M150 74Q208 4 242 26Q260 52 226 70Q192 82 150 74Z', RIBBON, 60) +
      shadedPath('M150 56Q172 56 172 74Q172 92 150 92Q128 92 128 74Q128 56 150 56Z', lighter(RIBBON, 0.16), 40) +
      circle(150, 188, 66, '#fff8ea') +
      circle(150, 188, 66, 'none', `stroke="${darker(CARD, 0.22)}" stroke-width="5"`) +
      circle(150, 188, 57, 'none', `stroke="${RIBBON}" stroke-width="3" stroke-dasharray="6 6"`) +
      drawEach([44, 256], (x) => blossom(x, 236, 15, '#ffd3dc', '#fff1b8')),
  );

/** Tag for one of the day's free gifts, 222 x 216. The view adds the gift and the hours to claim it. */
export const hourTag = (): Art =>
  art(
    222,
    216,
    shadedLine('M111 22V2', wood, 5) +
      shadedRect(3, 14, 216, 196, 24, '#fff6e6') +
      shadedPath('M27 15H195Q218 15 218 38V62H4V38Q4 15 27 15Z', '#ffb39c', 40) +
      circle(111, 24, 7, '#fff6e6', `stroke="${darker(wood, 0.2)}" stroke-width="3"`),
  );
