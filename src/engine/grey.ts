import { CanvasSource, Color, Texture } from 'pixi.js';
import type { TextStyle } from './text/TextStyle';

/** How much darker grey is than what it stands for. */
const SHADE = 0.08;
const copies = new WeakMap<Texture, Texture>();

/**
 * The same picture without its colours, made once. Drawing it costs nothing more, where a filter needs draw calls of
 * its own for each node.
 */
export function greyPicture(texture: Texture): Texture {
  const known = copies.get(texture);
  if (known) return known;
  const { source, frame, orig, trim } = texture;
  const resource = source.resource as CanvasImageSource | null | undefined;
  if (!resource || frame.width * frame.height === 0) return texture;
  const { resolution } = source;
  const [width, height] = [Math.ceil(frame.width * resolution), Math.ceil(frame.height * resolution)];
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d')!;
  const draw = (): void => {
    context.drawImage(resource, frame.x * resolution, frame.y * resolution, width, height, 0, 0, width, height);
  };
  draw();
  context.globalCompositeOperation = 'saturation';
  context.fillStyle = '#000';
  context.fillRect(0, 0, width, height);
  context.globalCompositeOperation = 'source-over';
  context.globalAlpha = SHADE;
  context.fillRect(0, 0, width, height);
  context.globalAlpha = 1;
  // The fills covered the empty places too.
  context.globalCompositeOperation = 'destination-in';
  draw();
  const copy = new Texture({
    source: new CanvasSource({ resource: canvas, resolution, addressMode: 'clamp-to-edge' }),
    orig: orig.clone(),
    ...(trim && { trim: trim.clone() }),
  });
  copies.set(texture, copy);
  texture.once('destroy', () => {
    copies.delete(texture);
    copy.source.unload();
  });
  return copy;
}

export const greyStyle = (style: TextStyle): TextStyle => ({
  ...style,
  color: greyColour(style.color),
  strokeColor: greyColour(style.strokeColor),
});

function greyColour(colour: string): string {
  if (!Color.isColorLike(colour)) return colour;
  const { red, green, blue, alpha } = new Color(colour);
  const light = (0.3 * red + 0.59 * green + 0.11 * blue) * (1 - SHADE);
  return new Color([light, light, light, alpha]).toHexa();
}
