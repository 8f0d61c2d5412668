import { CanvasSource, Color, Texture } from 'pixi.js';
import { copyToCanvas, restoreBitmap } from './load/bitmaps';
import type { TextStyle } from './text/TextStyle';

/** Colours that replace black and white in grey pictures: soft plum and paper. */
const BLACK = [0x4a, 0x32, 0x3e].map((value) => value / 255);
const PAPER = [0xf8, 0xec, 0xe2].map((value) => value / 255);
/** Slope and offset per colour channel that map brightness to a colour between `BLACK` and `PAPER`. */
const ramp = BLACK.map((black, i) => [PAPER[i]! - black, black] as const);
const copies = new WeakMap<Texture, Texture>();

/** Returns a grey copy of a texture, which is cached. Cheaper than a filter, which adds draw calls for each node. */
export function greyTexture(texture: Texture): Texture {
  const known = copies.get(texture);
  if (known) return known;
  const picture = copyToCanvas(texture);
  if (!picture) return texture;
  const { source, orig, trim } = texture;
  const canvas = document.createElement('canvas');
  canvas.width = picture.width;
  canvas.height = picture.height;
  paintGrey(canvas, picture);
  const copy = new Texture({
    source: new CanvasSource({ resource: canvas, resolution: source.resolution, addressMode: 'clamp-to-edge' }),
    orig: orig.clone(),
    ...(trim && { trim: trim.clone() }),
  });
  void restoreBitmap(source)?.then(() => {
    if (copies.get(texture) !== copy) return;
    paintGrey(canvas, copyToCanvas(texture)!);
    copy.source.update();
  });
  copies.set(texture, copy);
  texture.once('destroy', () => {
    copies.delete(texture);
    copy.source.unload();
  });
  return copy;
}

function paintGrey(canvas: HTMLCanvasElement, picture: HTMLCanvasElement): void {
  const context = canvas.getContext('2d')!;
  context.globalCompositeOperation = 'copy';
  context.drawImage(picture, 0, 0);
  const fill = (operation: GlobalCompositeOperation, colour: readonly number[]): void => {
    context.globalCompositeOperation = operation;
    context.fillStyle = new Color([...colour]).toHex();
    context.fillRect(0, 0, canvas.width, canvas.height);
  };
  fill('saturation', [0, 0, 0]);
  fill(
    'multiply',
    ramp.map(([share]) => share),
  );
  fill('lighter', BLACK);
  // The fills also covered transparent pixels: restore the original opacity.
  context.globalCompositeOperation = 'destination-in';
  context.drawImage(picture, 0, 0);
}

export const greyStyle = (style: TextStyle): TextStyle => ({
  ...style,
  color: greyColour(style.color),
  strokeColor: greyColour(style.strokeColor),
});

function greyColour(colour: string): string {
  if (!Color.isColorLike(colour)) return colour;
  const { red, green, blue, alpha } = new Color(colour);
  const light = 0.3 * red + 0.59 * green + 0.11 * blue;
  return new Color([...ramp.map(([share, black]) => light * share + black), alpha]).toHexa();
}

/** Colour matrix that gives filters the same grey as `greyTexture`. */
export const greyMatrix = [
  ...ramp.flatMap(([share, black]) => [0.3 * share, 0.59 * share, 0.11 * share, 0, black]),
  0,
  0,
  0,
  1,
  0,
];
