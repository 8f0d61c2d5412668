import { awningCloth, blossom, rays } from './ornaments';
import { banner, placedIcon } from './posters';
import { lanterns } from './scenes/festive';
import { skyline } from './scenes/nature';
import { brass, shadedLine, shadedRect, wood } from './solids';
import {
  type Art,
  art,
  circle,
  clipEach,
  drawEach,
  ellipse,
  group,
  path,
  radialGradient,
  rect,
  verticalGradient,
  withAlpha,
} from './svg';

const [WIDTH, HEIGHT] = [690, 620];

/** Colours and motifs of the banner on each page of the fair. */
const pages = {
  fairLogin: { dye: 'coral', person: '114', goods: 'gifts', place: 'lanterns', motif: 'sun' },
  fairShop: { dye: 'gold', person: '107', goods: 'money', place: 'market', motif: 'star' },
  fairTask: { dye: 'jade', person: '102', goods: 'sweets', place: 'market', motif: 'leaf' },
  fairPlan: { dye: 'plum', person: '116', goods: 'money', place: 'roofs', motif: 'star' },
  fairCharge: { dye: 'indigo', person: '108', goods: 'jewels', place: 'lanterns', motif: 'star' },
  fairCollect: { dye: 'rose', person: '109', goods: 'clothes', place: 'market', motif: 'heart' },
} as const;

const stall = (x: number, tint: string): string =>
  drawEach([x + 14, x + 156], (pole) => shadedLine(`M${pole} 470V210`, wood, 9)) +
  group(awningCloth(190, 66, 6, tint, '#fff6e8'), { x: x - 10, y: 190 }) +
  shadedRect(x, 400, 170, 26, 8, wood) +
  shadedRect(x + 8, 426, 154, 60, 8, '#a9654a');

/** Evening scene for the fair's prize draw. The grand prize is shown in the middle, the others in a row below. */
function drawStage(): Art {
  const frame = rect(0, 0, WIDTH, HEIGHT, 22, '#000');
  const layers = [
    rect(0, 0, WIDTH, HEIGHT, 0, verticalGradient('#5a4bb0', '#b765b8@45', '#ffb07c@78')),
    rays(16, 36, 520, verticalGradient('#fff3c800', '#fff3c85c'), { x: WIDTH / 2, y: 280 }),
    circle(WIDTH / 2, 280, 300, radialGradient('#fff6d8', withAlpha('#ffe3a0', 0.55), withAlpha('#ffd98c', 0))),
    group(skyline(WIDTH, 0, withAlpha('#6d4a9c', 0.55), 'fair'), { y: 440 }),
    path('M0 440Q345 400 690 440V620H0Z', verticalGradient('#e0925e', '#a85a4c')),
    stall(26, '#f2716a') +
      placedIcon('candy', 70, 378, 0.7) +
      placedIcon('tea', 124, 380, 0.62) +
      placedIcon('fan', 166, 378, 0.62),
    stall(494, '#5cc4a0') +
      placedIcon('hairpin', 536, 378, 0.62) +
      placedIcon('cake', 586, 380, 0.68) +
      placedIcon('pet', 636, 378, 0.62),
    ellipse(WIDTH / 2, 470, 190, 30, withAlpha('#5a2c3c', 0.4)) +
      ellipse(WIDTH / 2, 452, 176, 34, verticalGradient('#ffe9a8', brass)) +
      ellipse(WIDTH / 2, 444, 158, 26, '#fff3d0'),
    lanterns([-20, 10], [WIDTH + 20, 10], 9, '#f2605a'),
    rect(0, 500, WIDTH, 120, 0, verticalGradient(withAlpha('#5a2c4c', 0), withAlpha('#5a2c4c', 0.72))),
    drawEach([110, 250, 440, 580], (x, i) => blossom(x, 90 + (i % 2) * 60, 9, '#ffffffb0', '#ffe9a8')),
  ];
  return art(WIDTH, HEIGHT, clipEach(frame, layers));
}

/** Draws the banner for a page of the fair, such as `fairShop`, or the scene of its prize draw (`fairDraw`). */
export const fairPicture = (name: string): Art =>
  name === 'fairDraw' ? drawStage() : banner(0, pages[name as keyof typeof pages]);

export const fairPictureNames: readonly string[] = [...Object.keys(pages), 'fairDraw'];
