import { backdrop } from '../backdrops';
import type { Look } from '../family';
import { lights, litBy } from '../light';
import { chandelier, floorBoards, rug, tallWindow, vanity, wallPaper, wardrobe } from '../scenes/furniture';
import { type Art, art, ellipse, glow, group, path, vertical } from '../svg';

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
const homes: Readonly<Record<number, Look>> = {
  101: { place: 'street', hour: 'evening', weather: 'wishes', dye: 'coral' },
  102: { place: 'study', hour: 'noon', weather: 'clear', dye: 'mint' },
  103: { place: 'teaHills', hour: 'morning', weather: 'blossom', dye: 'jade' },
  104: { place: 'ballroom', hour: 'evening', weather: 'clear', dye: 'gold' },
  105: { place: 'street', hour: 'noon', weather: 'rain', dye: 'lilac' },
  106: { place: 'grove', hour: 'night', weather: 'wishes', dye: 'mint' },
  107: { place: 'lake', hour: 'night', weather: 'clear', dye: 'sky' },
  108: { place: 'garden', hour: 'evening', weather: 'clear', dye: 'jade' },
  109: { place: 'harbour', hour: 'morning', weather: 'clear', dye: 'sky' },
  110: { place: 'orchard', hour: 'noon', weather: 'blossom', dye: 'coral' },
  111: { place: 'terrace', hour: 'morning', weather: 'blossom', dye: 'rose' },
  112: { place: 'garden', hour: 'noon', weather: 'blossom', dye: 'rose' },
};

export const suitBackdrop = (suit: number): Art => backdrop(suit, homes[suit]);
