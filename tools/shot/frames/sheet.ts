import { createCanvas, type Image, loadImage, type SKRSContext2D } from '@napi-rs/canvas';
import { colour } from '#assets/art/tokens';
import { registerFonts } from '../../fonts/register';
import type { Bounds, NamedBounds, PosedSpecimen } from './page';
import { exampleName, type FrameParameter, type Specimen } from './specimens';

export interface SpecimenShot extends PosedSpecimen, Pick<Specimen, 'name' | 'role' | 'about' | 'takes'> {
  readonly png: Buffer;
}

const COLUMNS = 7;
const COLUMN = 470;
const GAP = 28;
const PAD = 20;
const INNER = COLUMN - 2 * PAD;
const SCALE = INNER / 750;
/** Space shown above and below a frame, for decorations and buttons that stick out of it. */
const OVERHANG = 60;
const LINE = 24;
const DOT = 10;

const CHIPS: Readonly<Record<FrameParameter['kind'], { fill: string; ink: string }>> = {
  value: { fill: colour.paperLow, ink: colour.soft },
  slot: { fill: '#e8ddfa', ink: '#7558c0' },
  part: { fill: '#dcf1e2', ink: '#2c7d54' },
};

/** Draws a frame's card on the sheet, from `y` downwards. Returns the y coordinate of the card's lower edge. */
type Drawing = (pen: SKRSContext2D, y: number) => number;

/** Draws all frames (reusable layouts) on one sheet, each with its purpose, parameters and control names. */
export async function drawFrameSheet(portraits: readonly SpecimenShot[]): Promise<Buffer> {
  registerFonts();
  const examples = new Map(portraits.filter(({ role }) => role === 'example').map((one) => [one.name, one]));
  const frames = portraits.filter(({ role }) => role !== 'example');
  const cards = await Promise.all(
    frames.map(async (one) => {
      const example = examples.get(exampleName(one.name));
      return card(one, await loadImage(one.png), example && [await loadImage(example.png), example.place]);
    }),
  );
  const ruler = createCanvas(1, 1).getContext('2d');
  const ends = Array.from({ length: COLUMNS }, () => 130);
  const places = cards.map((draw) => {
    const column = ends.indexOf(Math.min(...ends));
    const y = ends[column]!;
    const end = draw(ruler, y);
    ends[column] = end + GAP;
    return { draw, column, y, end };
  });
  const canvas = createCanvas(GAP + COLUMNS * (COLUMN + GAP), Math.max(...ends));
  const pen = canvas.getContext('2d');
  pen.fillStyle = '#f6e4d6';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  write(pen, 'Frames', GAP, 72, '52px fz', colour.ink);
  let x = GAP + 220;
  for (const kind of ['value', 'slot', 'part'] as const) x = chip(pen, { name: kind, kind }, x, 44) + 8;
  for (const { draw, column, y, end } of places) {
    pen.save();
    pen.translate(GAP + column * (COLUMN + GAP), 0);
    pen.fillStyle = colour.paper;
    pen.beginPath();
    pen.roundRect(0, y, COLUMN, end - y, 24);
    pen.fill();
    draw(pen, y);
    pen.restore();
  }
  return canvas.encode('png');
}

const card =
  ({ name, about, takes, place, controls, slots }: SpecimenShot, image: Image, example?: [Image, Bounds]): Drawing =>
  (pen, top) => {
    let y = top + PAD + 24;
    write(pen, name, PAD, y, '28px fz', colour.ink);
    for (const line of lines(pen, about)) write(pen, line, PAD, (y += LINE), '17px hky', colour.soft);
    if (example) y = picture(pen, ...example, y + 16, [], []);
    y = picture(pen, image, place, y + 16, controls, slots);
    y = legend(pen, controls, y + 26);
    return chips(pen, takes, y) + PAD;
  };

function picture(
  pen: SKRSContext2D,
  image: Image,
  place: Bounds,
  top: number,
  controls: readonly NamedBounds[],
  slots: readonly NamedBounds[],
): number {
  const above = Math.max(0, place.y - OVERHANG);
  const height = Math.min(image.height, place.y + place.height + OVERHANG) - above;
  pen.save();
  pen.translate(PAD, top);
  pen.beginPath();
  pen.roundRect(0, 0, INNER, height * SCALE, 12);
  pen.clip();
  pen.drawImage(image, 0, above, image.width, height, 0, 0, INNER, height * SCALE);
  const onPaper = ({ x, y, width, height }: Bounds): [number, number, number, number] => [
    x * SCALE,
    (y - above) * SCALE,
    width * SCALE,
    height * SCALE,
  ];
  for (const slot of slots) {
    const [x, y, width, height] = onPaper(slot);
    pen.strokeStyle = CHIPS.slot.ink;
    pen.lineWidth = 2;
    pen.setLineDash([7, 5]);
    pen.strokeRect(x + 2, y + 2, width - 4, height - 4);
    chip(pen, { name: slot.name, kind: 'slot' }, x + 8, y + 8);
  }
  for (const [i, control] of controls.entries()) {
    const [x, y] = onPaper(control);
    dot(pen, i + 1, Math.min(INNER - DOT, Math.max(DOT, x - 4)), Math.max(DOT, y - 2));
  }
  pen.restore();
  return top + height * SCALE;
}

function dot(pen: SKRSContext2D, count: number, x: number, y: number): void {
  pen.setLineDash([]);
  pen.beginPath();
  pen.arc(x, y, DOT, 0, Math.PI * 2);
  pen.fillStyle = colour.shade;
  pen.fill();
  pen.strokeStyle = colour.cream;
  pen.lineWidth = 2;
  pen.stroke();
  pen.textAlign = 'center';
  write(pen, String(count), x, y + 5, '13px fz', colour.cream);
  pen.textAlign = 'left';
}

/** Draws the numbered control names in two columns, such as "1 btnBack". */
function legend(pen: SKRSContext2D, controls: readonly NamedBounds[], top: number): number {
  const rows = Math.ceil(controls.length / 2);
  for (const [i, { name }] of controls.entries()) {
    const x = PAD + (i < rows ? 0 : INNER / 2);
    const y = top + (i % rows) * LINE;
    dot(pen, i + 1, x + 11, y - 5);
    write(pen, name, x + 30, y, '17px fz', colour.text);
  }
  return top + rows * LINE;
}

function chips(pen: SKRSContext2D, takes: readonly FrameParameter[], top: number): number {
  let [x, y] = [PAD, top];
  for (const taken of takes) {
    if (x + chipWidth(pen, taken.name) > PAD + INNER) [x, y] = [PAD, y + 32];
    x = chip(pen, taken, x, y) + 6;
  }
  return takes.length > 0 ? y + 28 : top;
}

function chipWidth(pen: SKRSContext2D, name: string): number {
  pen.font = '16px fz';
  return pen.measureText(name).width + 20;
}

function chip(pen: SKRSContext2D, { name, kind }: FrameParameter, x: number, y: number): number {
  const width = chipWidth(pen, name);
  pen.beginPath();
  pen.roundRect(x, y, width, 26, 13);
  pen.fillStyle = CHIPS[kind].fill;
  pen.fill();
  write(pen, name, x + 10, y + 18, '16px fz', CHIPS[kind].ink);
  return x + width;
}

function write(pen: SKRSContext2D, text: string, x: number, y: number, font: string, ink: string): void {
  pen.font = font;
  pen.fillStyle = ink;
  pen.fillText(text, x, y);
}

function lines(pen: SKRSContext2D, text: string): string[] {
  pen.font = '17px hky';
  const found = [''];
  for (const word of text.split(' ')) {
    const longer = `${found.at(-1)} ${word}`.trim();
    if (pen.measureText(longer).width > INNER) found.push(word);
    else found[found.length - 1] = longer;
  }
  return found.filter(Boolean);
}
