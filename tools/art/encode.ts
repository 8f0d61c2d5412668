import type { Canvas } from '@napi-rs/canvas';
import sharp, { type WebpOptions } from 'sharp';

/** Changes when pictures come out different from the same drawing. */
export const VERSION = '4';

/** Loses what nobody sees, and with it most of the bytes. */
const SEEN: WebpOptions = { preset: 'drawing', quality: 81, effort: 5 };
/** Takes ten times as long, for a thirtieth of the bytes: only where a newcomer waits for them. */
const SLOWLY: WebpOptions = { ...SEEN, effort: 6 };
const WHOLE: WebpOptions = { lossless: true, effort: 0 };

/** As the smaller of two files: flat and grainy pictures take less room whole. */
export async function encode(canvas: Canvas, slowly = false): Promise<Buffer> {
  const { width, height } = canvas;
  const { data } = canvas.getContext('2d').getImageData(0, 0, width, height);
  const picture = sharp(data, { raw: { width, height, channels: 4 } });
  const [seen, whole] = await Promise.all(
    [slowly ? SLOWLY : SEEN, WHOLE].map((as) => picture.clone().webp(as).toBuffer()),
  );
  return seen!.length < whole!.length ? seen! : whole!;
}
