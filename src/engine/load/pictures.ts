import { groupD8, Rectangle, Texture, type TextureSource, type WebGLRenderer } from 'pixi.js';

/** Makes a texture source of a picture file. */
export type Decode = (bytes: Uint8Array) => Promise<TextureSource>;

/** What draws the pictures, once there is a screen. */
export const device: { renderer: WebGLRenderer | null } = { renderer: null };

/** Such pictures need the very device they were made for. */
export const isCompressed = (path: string): boolean => /\.(?:ktx|pvr)$/.test(path);

/** Of a compressed one, the same picture also lies there in a common format. */
export const fileNames = (path: string): readonly string[] =>
  isCompressed(path) ? ['.png', '.jpg'].map((ending) => path.replace(/\.\w+$/, ending)) : [path];

export interface AtlasFrame {
  frame: { x: number; y: number; w: number; h: number; idx?: number };
  /** Where the frame lies in the picture that it was trimmed from. */
  spriteSourceSize?: { x: number; y: number };
  sourceSize?: { w: number; h: number };
  /** Shown as in a mirror. */
  flip?: boolean;
}

/** For which devices the pages also lie there compressed. */
export interface AtlasPages {
  compressTextureAndroid?: boolean | number;
  compressTextureIOS?: boolean | number;
  /** In the newer format of these devices. */
  astc?: boolean | number;
}

export interface Atlas {
  frames: Record<string, AtlasFrame>;
  meta?: AtlasPages & {
    /** The pages, separated by commas, beside the atlas file. */
    image?: string;
    prefix?: string;
    scale?: string | number;
  };
}

export function pagePaths(path: string, { meta }: Atlas): string[] {
  const folder = path.slice(0, path.lastIndexOf('/') + 1);
  if (!meta?.image) return [path.replace(/\.\w+$/, '.png')];
  return meta.image.split(',').map((page) => folder + page.trim());
}

/** The pictures of an atlas by their full paths. */
export function cutFrames(path: string, atlas: Atlas, pages: readonly (Texture | null)[]): Map<string, Texture> {
  const prefix = atlas.meta?.prefix ?? `${path.replace(/\.\w+$/, '')}/`;
  const scale = Number(atlas.meta?.scale ?? 1) || 1;
  const pictures = new Map<string, Texture>();
  for (const [name, { frame, spriteSourceSize: trim, sourceSize: size, flip }] of Object.entries(atlas.frames)) {
    const source = pages[frame.idx ?? 0]?.source;
    if (!source) continue;
    source.resolution = scale;
    const part = (x: number, y: number, w: number, h: number): Rectangle =>
      new Rectangle(x / scale, y / scale, w / scale, h / scale);
    const isTrimmed = size && (size.w !== frame.w || size.h !== frame.h);
    const texture = new Texture({
      source,
      frame: part(frame.x, frame.y, frame.w, frame.h),
      ...(isTrimmed && {
        orig: part(0, 0, size.w, size.h),
        trim: part(trim?.x ?? 0, trim?.y ?? 0, frame.w, frame.h),
      }),
      ...(flip && { rotate: groupD8.MIRROR_HORIZONTAL }),
      label: prefix + name,
    });
    pictures.set(prefix + name, texture);
  }
  return pictures;
}

/**
 * Gives a picture's memory back. A control that still shows it draws nothing from now on: a destroyed source would
 * break the renderer instead.
 */
export function emptySource(source: TextureSource): void {
  source.unload();
  (source.resource as ImageBitmap | undefined)?.close?.();
  source.resource = null;
  source.uploadMethodId = 'unknown';
  source.pixelWidth = 1;
  source.pixelHeight = 1;
}

export const bytesOf = (source: TextureSource): number => source.pixelWidth * source.pixelHeight * 4;
