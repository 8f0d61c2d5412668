import { bust } from '../people';
import { pottedPlant, tallWindow } from '../scenes/furniture';
import { shadedRect } from '../solids';
import { type Art, art, circle, clip, group, mix, path, radialGradient, rect, verticalGradient } from '../svg';
import {
  blownGlass,
  coveredBasin,
  distiller,
  dropper,
  inspectionLamp,
  kiln,
  mould,
  polishingWheel,
  pot,
  productCushion,
  productTray,
  steamer,
  type Trade,
  tradeOf,
} from './goods';
import { tableFront, workshopWall } from './workshops';

const WIDTH = 720;
const HEIGHT = 960;
const TABLE = 716;

/** Tools on the table in panels 2 to 4 of the comic about making a product. Each row belongs to one trade. */
const WORK: readonly (readonly ((trade: Trade) => string)[])[] = [
  [({ liquid }) => pot(liquid), ({ liquid }) => mould(liquid), ({ liquid }) => dropper(liquid)],
  [({ liquid }) => kiln(liquid), ({ liquid }) => blownGlass(liquid), () => kiln('#8ec8f6')],
  [({ liquid }) => distiller(liquid), ({ liquid }) => coveredBasin(liquid), ({ liquid }) => dropper(liquid)],
  [() => steamer(), () => coveredBasin('#f08f8c'), ({ liquid }) => distiller(liquid)],
  [() => polishingWheel(), ({ piece }) => inspectionLamp(piece), () => polishingWheel()],
];

const MOODS = ['smile', 'calm', 'calm', 'smile', 'smile', 'laugh'];

function subject(number: number, panel: number): string {
  const trade = tradeOf(number);
  if (panel === 0) return trade.raw;
  if (panel === 4) return productTray(trade.piece);
  return panel === 5 ? productCushion(trade.piece) : WORK[(number - 1) % WORK.length]![panel - 1]!(trade);
}

/** Draws a panel of the comic about making a product of trade `number`: panel 1 or 2 (`process`) of page 1 to 3. */
export function comicPanel(number: number, page: number, process: number): Art {
  const panel = (page - 1) * 2 + process - 1;
  const trade = tradeOf(number);
  const wood = mix('#c98a5a', trade.liquid, 0.15);
  const who = bust(`${trade.master}-${MOODS[panel] ?? 'smile'}`);
  const isLast = panel === 5;
  return art(
    WIDTH,
    HEIGHT,
    clip(
      rect(0, 0, WIDTH, HEIGHT, 0, '#000'),
      workshopWall(number, trade, panel % 2 === 0) +
        tallWindow(panel % 2 ? 80 : 430, 190, 190, 350, mix(trade.wall, '#e8707c', 0.5)),
    ) +
      path('M430 190L120 820H640Z', verticalGradient('#fff6d050', '#fff6d000')) +
      (isLast ? circle(200, 560, 330, radialGradient('#fff6c8d0', '#fff6c800')) : '') +
      group(who.body, { x: panel % 2 ? 310 : -60, y: 186, scale: 0.94 }) +
      tableFront(TABLE, wood, trade) +
      shadedRect(-20, TABLE - 26, WIDTH + 40, 34, 8, mix(wood, '#ffffff', 0.25)) +
      pottedPlant(panel % 2 ? 44 : 680, TABLE - 20, 0.8) +
      group(subject(number, panel), { x: panel % 2 ? 200 : 500, y: TABLE - 4, scale: panel === 4 ? 1.25 : 1.75 }),
  );
}
