import { backdrop } from '../backdrops';
import { applyLight, lights } from '../light';
import { chandelier, dressingTable, floorBoards, rug, tallWindow, wallPaper, wardrobe } from '../scenes/furniture';
import { type Art, art, ellipse, glow, group, horizontalGradient, path, rect, verticalGradient } from '../svg';
import { suits } from '../wardrobe';

const WIDTH = 750;
const HEIGHT = 1624;
const FLOOR = 1010;
const CLOTH = '#e6bfe2';
const DUSK = '#5a3358';

/** Dressing room: evening sun on the figure in the middle, and dim surroundings. */
export function dressingRoom(): Art {
  const sunbeam = path(`M250 ${FLOOR}H500L650 1500H100Z`, verticalGradient('#ffe6a880', '#ffe6a800'));
  const room =
    wallPaper(WIDTH, FLOOR, '#f0cfdc') +
    tallWindow(250, 330, 250, 560, CLOTH) +
    floorBoards(WIDTH, FLOOR, '#d3a084') +
    sunbeam +
    group(wardrobe(0, 0), { x: -134, y: FLOOR - 560, scale: 1.62 }) +
    group(dressingTable(0, 0), { x: 566, y: FLOOR - 270, scale: 1.5 }) +
    chandelier(375, 190) +
    rug(375, 1300, 310, 100, CLOTH);
  const dim =
    rect(
      0,
      0,
      WIDTH,
      HEIGHT,
      0,
      horizontalGradient(`${DUSK}a0`, `${DUSK}60@16`, `${DUSK}00@38`, `${DUSK}00@62`, `${DUSK}60@84`, `${DUSK}a0`),
    ) + rect(0, 0, WIDTH, 420, 0, verticalGradient(`${DUSK}70`, `${DUSK}00`));
  const light =
    ellipse(375, 760, 330, 640, glow('#fff4d8c8', '#fff0d05a@55', '#fff0d000')) +
    ellipse(375, 1296, 300, 104, glow('#fffbe6d0', '#fff6d000'));
  return art(WIDTH, HEIGHT, applyLight(room, lights.candles) + dim + light);
}

/** Background for an outfit, by its number. Unknown numbers get a generated place, time and weather. */
export const suitBackdrop = (suit: number): Art => backdrop(suit, suits[suit]?.backdrop);
