import { type Canvas, createCanvas, type Image, loadImage } from '@napi-rs/canvas';
import { draw } from '#assets/art/catalogue';
import { maokenFontPath } from '../fonts/maoken';
import { FREDOKA_FILE, NOTO_FILE } from '../fonts/sources';
import { cachedFileContent, hashOf } from '../lib/cached';
import { encode, PICTURE_VERSION } from './encode';
import { renderInWorker } from './renderPool';

/** Replaces a picture that can't be rendered, because every path must give a picture. */
const FALLBACK_PICTURE = 'ui/kit/missing.png';

/** Renders the picture of a resource path, such as "icon/pet/1.png", as WebP. Uses a placeholder if that fails. */
export async function renderPicture(path: string): Promise<Buffer> {
  try {
    return await renderSvg(draw(path));
  } catch (error) {
    if (path === FALLBACK_PICTURE) throw error;
    console.error(`${path} can't be drawn, using a placeholder: ${(error as Error).message}`);
    return renderPicture(FALLBACK_PICTURE);
  }
}

/** Renders an SVG drawing as a WebP file, which is cached on disk. */
export const renderSvg = (svg: string): Promise<Buffer> =>
  cachedFileContent(`art/${hashOf(PICTURE_VERSION, svg)}.webp`, async () => encode(onCanvas(await rasterize(svg))));

export async function rasterize(svg: string): Promise<Image> {
  const fontFiles = svg.includes('<text') ? [FREDOKA_FILE, await maokenFontPath(), NOTO_FILE] : [];
  const [left = 0, top = 0, width = 0, height = 0] = /data-cut="([^"]+)"/.exec(svg)?.[1]?.split(' ').map(Number) ?? [];
  const crop = width ? { crop: { left, top, right: left + width, bottom: top + height } } : {};
  const { data } = await renderInWorker(svg, { font: { loadSystemFonts: false, fontFiles }, ...crop });
  return loadImage(Buffer.from(data));
}

function onCanvas(picture: Image): Canvas {
  const canvas = createCanvas(picture.width, picture.height);
  canvas.getContext('2d').drawImage(picture, 0, 0);
  return canvas;
}
