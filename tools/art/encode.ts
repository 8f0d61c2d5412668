import type { Canvas } from '@napi-rs/canvas';

/** Changes when pictures come out different from the same drawing. */
export const VERSION = '3';

/** Loses what nobody sees, and with it half of the bytes. */
const QUALITY = 85;
const WHOLE = 100;

/** As the smaller of two files: flat and grainy pictures take less room whole. */
export async function encode(canvas: Canvas): Promise<Buffer> {
  const [seen, whole] = await Promise.all([canvas.encode('webp', QUALITY), canvas.encode('webp', WHOLE)]);
  return seen.length < whole.length ? seen : whole;
}
