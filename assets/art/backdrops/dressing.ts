import { backdrop } from '../backdrops';
import { lights, litBy } from '../light';
import { chandelier, floorBoards, rug, tallWindow, vanity, wallPaper, wardrobe } from '../scenes/furniture';
import { type Art, art, ellipse, glow, group, path, vertical } from '../svg';
import { suits } from '../wardrobe';

const WIDTH = 750;
const HEIGHT = 1624;
const FLOOR = 1010;
const CLOTH = '#d9a3e0';

/** Where she changes her clothes: wardrobe, window and mirror in the evening sun. */
export function dressingRoom(): Art {
  const sunbeam = path(`M250 ${FLOOR}H500L640 1500H110Z`, vertical('#ffe6a860', '#ffe6a800'));
  const room =
    wallPaper(WIDTH, FLOOR, '#f6d9e4') +
    tallWindow(250, 330, 250, 560, CLOTH) +
    floorBoards(WIDTH, FLOOR, '#dba886') +
    sunbeam +
    group(wardrobe(0, 0), { x: -134, y: FLOOR - 560, scale: 1.62 }) +
    group(vanity(0, 0), { x: 566, y: FLOOR - 270, scale: 1.5 }) +
    chandelier(375, 190) +
    ellipse(375, 1300, 340, 120, glow('#fff6d080', '#fff6d000')) +
    rug(375, 1300, 310, 100, CLOTH);
  return art(WIDTH, HEIGHT, litBy(room, lights.candles));
}

/** Each suit is at home somewhere. */
export const suitBackdrop = (suit: number): Art => backdrop(suit, suits[suit]?.backdrop);
