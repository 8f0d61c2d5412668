import { writeFile } from 'node:fs/promises';
import { createCanvas } from '@napi-rs/canvas';
import { draw } from '#assets/art/catalogue';
import { UserError } from '../lib/UserError';
import { rasterize } from './renderPicture';

const GAP = 12;
const LABEL = 18;
const WIDTH = 1400;

/** Draws pictures side by side, to compare them: `node tools/run.mjs art/sheet icon/pet/1-24.png --height 160`. */
export async function run(args: readonly string[]): Promise<void> {
  const option = (name: string, otherwise: string): string => args[args.indexOf(name) + 1 || args.length] ?? otherwise;
  const paths = args.filter((arg, i) => !arg.startsWith('--') && !args[i - 1]?.startsWith('--')).flatMap(expandRange);
  if (paths.length === 0) throw new UserError('Usage: node tools/run.mjs art/sheet icon/pet/1-24.png');
  const height = Number(option('--height', '160'));
  const pictures = await Promise.all(
    paths.map(async (path) => {
      const image = await rasterize(draw(path));
      return { path, image, width: (image.width * height) / image.height };
    }),
  );
  let [x, y] = [GAP, GAP];
  const placed = pictures.map((picture) => {
    if (x > GAP && x + picture.width > WIDTH) [x, y] = [GAP, y + height + LABEL + GAP];
    const place = { ...picture, x, y };
    x += Math.max(picture.width, 60) + GAP;
    return place;
  });
  const canvas = createCanvas(WIDTH, y + height + LABEL + GAP);
  const pen = canvas.getContext('2d');
  pen.fillStyle = '#e2c6bc';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.fillStyle = '#5b3437';
  pen.font = '11px sans-serif';
  for (const { path, image, width, ...place } of placed) {
    pen.drawImage(image, place.x, place.y, width, height);
    pen.fillText(path.replace(/^.*\/([^/]+\/[^/]+)\.\w+$/, '$1'), place.x, place.y + height + 13);
  }
  const file = option('--out', '.cache/sheet.png');
  await writeFile(file, await canvas.encode('png'));
  console.log(file);
}

/** Expands a range of numbers: "pet/1-3.png" gives three paths. */
function expandRange(path: string): string[] {
  const [, before = '', from, to, after = ''] = /^(.*\/)(\d+)-(\d+)(\.\w+)$/.exec(path) ?? [];
  if (!from || !to) return [path];
  return Array.from({ length: Number(to) - Number(from) + 1 }, (_, i) => `${before}${Number(from) + i}${after}`);
}
