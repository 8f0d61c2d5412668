import { createCanvas, ImageData } from '@napi-rs/canvas';
import { art, group, toSvg } from '#assets/art/svg';
import { encode } from '../art/encode';
import { renderInWorker } from '../art/renderPool';
import { maokenFontPath } from '../fonts/maoken';
import { FREDOKA_FILE, NOTO_FILE } from '../fonts/sources';

/** Part of a drawing: its top left corner and its size, in the drawing's own units. */
export interface DrawingFrame {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** A rendered drawing, cropped to its visible pixels. */
export interface Picture extends DrawingFrame {
  readonly name: string;
  /** Pixels per unit of the drawing. */
  readonly scale: number;
  readonly columns: number;
  readonly rows: number;
  /** RGBA bytes with premultiplied alpha. */
  readonly pixels: Uint8Array;
}

const MARGIN = 2;
/** Highest alpha value that counts as invisible when drawings are cropped. */
const MAX_INVISIBLE_ALPHA = 3;

/** Renders the SVG elements inside a frame. Returns null if no pixel is visible. */
export async function drawPicture(
  name: string,
  body: string,
  frame: DrawingFrame,
  scale: number,
): Promise<Picture | null> {
  if (!body) return null;
  const piece = art(frame.width, frame.height, group(body, { x: -frame.x, y: -frame.y }));
  const size = { width: Math.ceil(frame.width * scale), height: Math.ceil(frame.height * scale) };
  const fontFiles = body.includes('<text') ? [FREDOKA_FILE, await maokenFontPath(), NOTO_FILE] : [];
  const font = { loadSystemFonts: false, fontFiles };
  const { width, height, data: pixels } = await renderInWorker(toSvg(piece, size, 'stretch'), { font }, 'pixels');
  let [left, top, right, bottom] = [width, height, -1, -1];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (pixels[(y * width + x) * 4 + 3]! <= MAX_INVISIBLE_ALPHA) continue;
      left = Math.min(left, x);
      right = Math.max(right, x);
      top = Math.min(top, y);
      bottom = y;
    }
  }
  if (right < 0) return null;
  const [columns, rows] = [right - left + 1, bottom - top + 1];
  const cut = new Uint8Array(columns * rows * 4);
  for (let row = 0; row < rows; row++) {
    const from = ((top + row) * width + left) * 4;
    cut.set(pixels.subarray(from, from + columns * 4), row * columns * 4);
  }
  const place = { x: frame.x + left / scale, y: frame.y + top / scale };
  return { name, scale, columns, rows, pixels: cut, ...place, width: columns / scale, height: rows / scale };
}

/** Whether the picture has visible pixels in this frame, which is given in the drawing's units. */
export function hasPixelsIn(picture: Picture, frame: DrawingFrame): boolean {
  const clamp = (value: number, most: number): number => Math.max(0, Math.min(most, value));
  const left = clamp(Math.floor((frame.x - picture.x) * picture.scale) - 1, picture.columns);
  const right = clamp(Math.ceil((frame.x + frame.width - picture.x) * picture.scale) + 1, picture.columns);
  const top = clamp(Math.floor((frame.y - picture.y) * picture.scale) - 1, picture.rows);
  const bottom = clamp(Math.ceil((frame.y + frame.height - picture.y) * picture.scale) + 1, picture.rows);
  for (let y = top; y < bottom; y++) {
    for (let x = left; x < right; x++) if (picture.pixels[(y * picture.columns + x) * 4 + 3]! > 0) return true;
  }
  return false;
}

/** Packs pictures into one texture page, row by row, starting with the tallest picture. */
export async function packTexturePage(
  page: string,
  pictures: readonly Picture[],
): Promise<{ atlas: string; image: Buffer }> {
  const area = pictures.reduce((sum, { columns, rows }) => sum + (columns + MARGIN) * (rows + MARGIN), 0);
  const widest = Math.max(1, ...pictures.map((picture) => picture.columns)) + MARGIN * 2;
  const width = Math.max(widest, Math.ceil(Math.sqrt(area) * 1.08));
  let [x, y, row] = [MARGIN, MARGIN, 0];
  const places = [...pictures]
    .sort((a, b) => b.rows - a.rows)
    .map((picture) => {
      if (x + picture.columns + MARGIN > width) {
        x = MARGIN;
        y += row + MARGIN;
        row = 0;
      }
      const place = { picture, x, y };
      x += picture.columns + MARGIN;
      row = Math.max(row, picture.rows);
      return place;
    });
  const height = y + row + MARGIN;
  const data = new Uint8ClampedArray(width * height * 4);
  for (const { picture, ...at } of places) copy(picture, data, width, at);
  const canvas = createCanvas(width, height);
  canvas.getContext('2d').putImageData(new ImageData(data, width, height), 0, 0);
  const regions = places.map(
    ({ picture: { name, columns, rows }, ...at }) =>
      `${name}\n  rotate: false\n  xy: ${at.x}, ${at.y}\n  size: ${columns}, ${rows}\n` +
      `  orig: ${columns}, ${rows}\n  offset: 0, 0\n  index: -1\n`,
  );
  const head = `\n${page}\nsize: ${width}, ${height}\nformat: RGBA8888\nfilter: Linear, Linear\nrepeat: none\n`;
  return { atlas: head + regions.join(''), image: await encode(canvas) };
}

/**
 * Copies a picture into the texture page. Divides its colours by alpha, because image files don't store premultiplied
 * colours.
 */
function copy(
  { pixels, columns, rows }: Picture,
  page: Uint8ClampedArray,
  width: number,
  at: { x: number; y: number },
) {
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const from = (row * columns + column) * 4;
      const to = ((at.y + row) * width + at.x + column) * 4;
      const alpha = pixels[from + 3]!;
      for (let i = 0; i < 3; i++) page[to + i] = alpha ? Math.min(255, (pixels[from + i]! * 255) / alpha) : 0;
      page[to + 3] = alpha;
    }
  }
}
