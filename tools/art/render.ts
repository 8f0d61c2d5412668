import { type Canvas, createCanvas, type Image, loadImage } from '@napi-rs/canvas';
import { draw } from '#assets/art/catalogue';
import { maokenFile } from '../fonts/maoken';
import { FREDOKA, NOTO } from '../fonts/sources';
import { cached, hashOf } from '../lib/cached';
import { encode, VERSION } from './encode';
import { drawSvg } from './renderPool';

/** Used where rendering fails, because every path must give a picture. */
const SPARE = 'ui/kit/missing.png';

/** Returns the picture for any path as a WebP file. */
export async function render(path: string): Promise<Buffer> {
  try {
    return await renderSvg(draw(path));
  } catch (error) {
    if (path === SPARE) throw error;
    console.error(`${path}: ${(error as Error).message}`);
    return render(SPARE);
  }
}

export const renderSvg = (svg: string): Promise<Buffer> =>
  cached(`art/${hashOf(VERSION, svg)}.webp`, async () => encode(onCanvas(await rasterize(svg))));

export async function rasterize(svg: string): Promise<Image> {
  const fontFiles = svg.includes('<text') ? [FREDOKA, await maokenFile(), NOTO] : [];
  const [left = 0, top = 0, width = 0, height = 0] = /data-cut="([^"]+)"/.exec(svg)?.[1]?.split(' ').map(Number) ?? [];
  const crop = width ? { crop: { left, top, right: left + width, bottom: top + height } } : {};
  const { data } = await drawSvg(svg, { font: { loadSystemFonts: false, fontFiles }, ...crop });
  return loadImage(Buffer.from(data));
}

function onCanvas(picture: Image): Canvas {
  const canvas = createCanvas(picture.width, picture.height);
  canvas.getContext('2d').drawImage(picture, 0, 0);
  return canvas;
}
