import { ExtensionType, extensions, type GlTexture, glUploadImageResource, type Texture, TextureSource } from 'pixi.js';
import { emptySource, type PictureDecoder, webgl } from './pictures';

const METHOD = 'bitmap';

const bitmapOf = (file: Blob): Promise<ImageBitmap> => createImageBitmap(file, { premultiplyAlpha: 'premultiply' });

/**
 * Picture that frees its bitmap after the upload to the GPU, to halve its memory use. If the GPU loses the picture, the
 * file is decoded again.
 */
class BitmapSource extends TextureSource {
  /** Resolves when the GPU holds the picture again. */
  restored: Promise<void> | null = null;
  private isSent = false;

  constructor(
    resource: ImageBitmap,
    private readonly file: Blob,
  ) {
    super({ resource, alphaMode: 'premultiplied-alpha', addressMode: 'clamp-to-edge', autoGarbageCollect: false });
    this.uploadMethodId = METHOD;
  }

  /** Whether the GPU holds the picture. False after a context loss until the file is decoded again. */
  get isOnCard(): boolean {
    webgl.renderer?.texture.initSource(this);
    return this.isSent;
  }

  send(texture: GlTexture, gl: WebGL2RenderingContext, version: number): void {
    this.isSent = this.resource !== null;
    if (this.isSent) {
      glUploadImageResource.upload(this, texture, gl, version);
      this.resource.close();
      this.resource = null;
      return;
    }
    const { pixelWidth, pixelHeight } = this;
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, pixelWidth, pixelHeight, 0, gl.RGBA, gl.UNSIGNED_BYTE, null);
    this.restored = this.decodeAgain();
  }

  private async decodeAgain(): Promise<void> {
    this.resource = await bitmapOf(this.file);
    // The picture may have been freed while it was decoded.
    if (this.uploadMethodId === METHOD) this.update();
    else emptySource(this);
  }
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: METHOD },
  id: METHOD,
  upload: (source: BitmapSource, texture: GlTexture, gl: WebGL2RenderingContext, version: number) =>
    source.send(texture, gl, version),
});

export const decodeBitmap: PictureDecoder = async (bytes) => {
  const file = new Blob([bytes as BlobPart]);
  const source = new BitmapSource(await bitmapOf(file), file);
  // Upload each picture at once. Otherwise, the first frame of a view would upload all of them and take long.
  webgl.renderer?.texture.initSource(source);
  return source;
};

/** Decodes a picture again if the GPU has lost it. Returns null if the GPU holds the picture. */
export const restoreBitmap = (source?: TextureSource): Promise<void> | null =>
  source instanceof BitmapSource && !source.resource && !source.isOnCard ? source.restored : null;

/** Copies a texture to a canvas. Returns null if that fails, or an empty canvas while the GPU has lost the picture. */
export function copyToCanvas({ source, frame }: Texture): HTMLCanvasElement | null {
  const { resolution } = source;
  const [x, y] = [frame.x * resolution, frame.y * resolution];
  const [width, height] = [Math.ceil(frame.width * resolution), Math.ceil(frame.height * resolution)];
  if (width * height === 0) return null;
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d')!;
  if (source.resource) {
    context.drawImage(source.resource as CanvasImageSource, x, y, width, height, 0, 0, width, height);
  } else if (!(source instanceof BitmapSource)) {
    return null;
  } else if (source.isOnCard) {
    context.putImageData(new ImageData(readBack(source, x, y, width, height), width), 0, 0);
  }
  return canvas;
}

function readBack(source: BitmapSource, x: number, y: number, width: number, height: number) {
  const points = new Uint8ClampedArray(4 * width * height);
  const { gl, texture } = webgl.renderer!;
  const bound = gl.getParameter(gl.FRAMEBUFFER_BINDING);
  const framebuffer = gl.createFramebuffer();
  gl.bindFramebuffer(gl.FRAMEBUFFER, framebuffer);
  gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture.getGlSource(source).texture, 0);
  gl.readPixels(x, y, width, height, gl.RGBA, gl.UNSIGNED_BYTE, points);
  gl.bindFramebuffer(gl.FRAMEBUFFER, bound);
  gl.deleteFramebuffer(framebuffer);
  // The GPU stores colours multiplied by their opacity, but a canvas expects the original ones.
  for (let i = 0; i < points.length; i += 4) {
    const share = points[i + 3]! / 255;
    if (share > 0) for (let c = i; c < i + 3; c++) points[c]! /= share;
  }
  return points;
}
