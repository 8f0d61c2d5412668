import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { createCanvas, type Image } from '@napi-rs/canvas';
import { draw } from '#assets/art/catalogue';
import { rowsOf } from '#assets/rowFiles';
import { rasterize } from '../art/renderPicture';
import { registerFonts } from '../fonts/register';

const COLUMNS = 12;
const SIZE = 128;
const LABEL = 20;
const GROUND = '#fff3e0';

/**
 * Smallest size of an icon in the game, in pixels. At this size, players confuse two icons if their colour distance is
 * below `MIN_COLOUR_DISTANCE`. The distance of black and white is 441.
 */
const SMALLEST_ICON = 48;
export const MIN_COLOUR_DISTANCE = 25;

interface Icon {
  readonly name: string;
  readonly picture: Image;
  /**
   * RGBA values of the icon, drawn on the background colour of an item frame. `covers` is false for pixels that show
   * only the background.
   */
  readonly pixels: Uint8ClampedArray;
  readonly covers: readonly boolean[];
}

interface Named {
  readonly refId: number;
  readonly name: string;
}

/** Icons of all clothes in the design tables, sorted by id, followed by those of all outfits. */
export async function wardrobeIcons(): Promise<readonly Icon[]> {
  const suits = rowsOf<Named>('ClothingSuitRef').map(({ refId, name }) => ({ refId: 500_000 + refId, name }));
  const clothes = rowsOf<Named>('ClothingRef').sort((a, b) => a.refId - b.refId);
  return Promise.all([...clothes, ...suits].map(({ refId, name }) => iconOf(refId, name)));
}

/** Returns the two icons with the smallest colour distance. */
export function findMostSimilar(icons: readonly Icon[]): { readonly names: string; readonly apart: number } {
  const pairs = icons.flatMap((a, i) =>
    icons.slice(i + 1).map((b) => ({ names: `${a.name} and ${b.name}`, apart: colourDistance(a, b) })),
  );
  return pairs.reduce((least, pair) => (pair.apart < least.apart ? pair : least));
}

/** Saves a sheet with the icons of all clothes and outfits. The process fails if two icons are too similar. */
export async function drawWardrobe(file: string): Promise<void> {
  registerFonts();
  const icons = await wardrobeIcons();
  const lines = Math.ceil(icons.length / COLUMNS);
  const sheet = createCanvas(COLUMNS * SIZE, lines * (SIZE + LABEL));
  const pen = sheet.getContext('2d');
  pen.fillStyle = GROUND;
  pen.fillRect(0, 0, sheet.width, sheet.height);
  pen.fillStyle = '#5b3437';
  pen.font = '12px hky';
  for (const [i, { name, picture }] of icons.entries()) {
    const [x, y] = [(i % COLUMNS) * SIZE, Math.floor(i / COLUMNS) * (SIZE + LABEL)];
    pen.drawImage(picture, x, y, SIZE, SIZE);
    pen.fillText(name, x + 4, y + SIZE + 12, SIZE - 8);
  }
  await mkdir(dirname(file), { recursive: true });
  await writeFile(file, await sheet.encode('png'));
  const { names, apart } = findMostSimilar(icons);
  console.log(`${file}\nMost similar icons: ${names}, with a colour distance of ${apart.toFixed(1)}`);
  if (apart >= MIN_COLOUR_DISTANCE) return;
  console.error(
    `Players confuse icons with a distance below ${MIN_COLOUR_DISTANCE}. Change the colour or shape of one of them.`,
  );
  process.exitCode = 1;
}

async function iconOf(id: number, name: string): Promise<Icon> {
  const picture = await rasterize(draw(`icon/item/${id}.png`));
  const canvas = createCanvas(SMALLEST_ICON, SMALLEST_ICON);
  const pen = canvas.getContext('2d');
  const all = (): Uint8ClampedArray => pen.getImageData(0, 0, SMALLEST_ICON, SMALLEST_ICON).data;
  pen.drawImage(picture, 0, 0, SMALLEST_ICON, SMALLEST_ICON);
  const drawn = all();
  const covers = Array.from({ length: SMALLEST_ICON * SMALLEST_ICON }, (_, i) => drawn[i * 4 + 3]! > 24);
  pen.globalCompositeOperation = 'destination-over';
  pen.fillStyle = GROUND;
  pen.fillRect(0, 0, SMALLEST_ICON, SMALLEST_ICON);
  return { name: `${id} ${name}`, picture, pixels: all(), covers };
}

/** Average colour distance of two icons, over all pixels that at least one of them covers. */
function colourDistance(a: Icon, b: Icon): number {
  let [sum, count] = [0, 0];
  for (let i = 0; i < a.covers.length; i++) {
    if (!a.covers[i] && !b.covers[i]) continue;
    const [red, green, blue] = [0, 1, 2].map((channel) => a.pixels[i * 4 + channel]! - b.pixels[i * 4 + channel]!);
    sum += Math.hypot(red!, green!, blue!);
    count++;
  }
  return count > 0 ? sum / count : 0;
}
