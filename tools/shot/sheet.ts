import { createCanvas, loadImage } from '@napi-rs/canvas';
import { registerFonts } from '../fonts/register';

export interface LabelledShot {
  readonly label: string;
  readonly png: Buffer;
}

const WIDTH = 375;
const GAP = 24;
const LABEL = 40;
const COLUMNS = 5;

/** Draws several screenshots side by side, to check whether their design is consistent. */
export async function drawContactSheet(pictures: readonly LabelledShot[]): Promise<Buffer> {
  registerFonts();
  const images = await Promise.all(pictures.map(({ png }) => loadImage(png)));
  const columns = Math.min(COLUMNS, images.length);
  const height = Math.max(...images.map((image) => (image.height * WIDTH) / image.width));
  const canvas = createCanvas(
    GAP + columns * (WIDTH + GAP),
    GAP + Math.ceil(images.length / columns) * (LABEL + height + GAP),
  );
  const pen = canvas.getContext('2d');
  pen.fillStyle = '#f6e4d6';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.fillStyle = '#5b3437';
  pen.font = '20px fz, hky';
  for (const [i, image] of images.entries()) {
    const x = GAP + (i % columns) * (WIDTH + GAP);
    const y = GAP + Math.floor(i / columns) * (LABEL + height + GAP);
    pen.fillText(pictures[i]!.label, x, y + 22, WIDTH);
    pen.drawImage(image, x, y + LABEL, WIDTH, (image.height * WIDTH) / image.width);
  }
  return canvas.encode('png');
}
