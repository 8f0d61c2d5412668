import type { Canvas } from '@napi-rs/canvas';
import sharp, { type WebpOptions } from 'sharp';

/** Part of the pictures' cache keys. Change it when the encoding changes, so that pictures are encoded again. */
export const PICTURE_VERSION = '4';

/** Lossy compression for drawings: no visible difference, and much smaller files. */
const LOSSY: WebpOptions = { preset: 'drawing', quality: 81, effort: 5 };
/**
 * Slow compression, which saves a thirtieth of the bytes but takes ten times as long. Only for pictures that new
 * players wait for.
 */
const LOSSY_SLOW: WebpOptions = { ...LOSSY, effort: 6 };
const LOSSLESS: WebpOptions = { lossless: true, effort: 0 };

/** Encodes a picture as WebP, lossy or lossless, whichever is smaller. `slowly` saves a few more bytes. */
export async function encode(canvas: Canvas, slowly = false): Promise<Buffer> {
  const { width, height } = canvas;
  const { data } = canvas.getContext('2d').getImageData(0, 0, width, height);
  const picture = sharp(data, { raw: { width, height, channels: 4 } });
  const [seen, whole] = await Promise.all(
    [slowly ? LOSSY_SLOW : LOSSY, LOSSLESS].map((as) => picture.clone().webp(as).toBuffer()),
  );
  return seen!.length < whole!.length ? seen! : whole!;
}
