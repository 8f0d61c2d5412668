import { groupD8, Rectangle, Texture, type TextureSource, type WebGLRenderer } from 'pixi.js';

export type PictureDecoder = (bytes: Uint8Array) => Promise<TextureSource>;

/** Holds the WebGL renderer. Null until `Screen` has initialised it, and in tests. */
export const webgl: { renderer: WebGLRenderer | null } = { renderer: null };

/** Whether a picture file is compressed for certain GPUs, which other devices can't read. */
export const isCompressed = (path: string): boolean => /\.(?:ktx|pvr)$/.test(path);

/** Paths at which a picture may exist in a format that every device can read, such as PNG. */
export const uncompressedPaths = (path: string): readonly string[] =>
  isCompressed(path) ? ['.png', '.jpg'].map((ending) => path.replace(/\.\w+$/, ending)) : [path];

export interface AtlasFrame {
  frame: { x: number; y: number; w: number; h: number; idx?: number };
  /** Position of `frame` in the original picture, whose transparent borders the atlas leaves out. */
  spriteSourceSize?: { x: number; y: number };
  sourceSize?: { w: number; h: number };
  /** Whether the picture is mirrored horizontally. */
  flip?: boolean;
}

/** Compressed formats in which the pages of an atlas also exist, by platform. */
export interface AtlasCompression {
  compressTextureAndroid?: boolean | number;
  compressTextureIOS?: boolean | number;
  /** Whether the compressed pages for iOS use the newer ASTC format instead of PVRTC. */
  astc?: boolean | number;
}

/** JSON content of an atlas file: the position of each picture on the atlas pages, and settings. */
export interface Atlas {
  frames: Record<string, AtlasFrame>;
  meta?: AtlasCompression & {
    /** File names of the pages, separated by commas, relative to the atlas file. */
    image?: string;
    prefix?: string;
    scale?: string | number;
  };
}

/** Paths of the pictures that an atlas consists of. */
export function atlasPagePaths(path: string, { meta }: Atlas): string[] {
  const folder = path.slice(0, path.lastIndexOf('/') + 1);
  if (!meta?.image) return [path.replace(/\.\w+$/, '.png')];
  return meta.image.split(',').map((page) => folder + page.trim());
}

/** Creates a texture for each picture in an atlas. The keys of the result are the pictures' paths. */
export function createAtlasTextures(
  path: string,
  atlas: Atlas,
  pages: readonly (Texture | null)[],
): Map<string, Texture> {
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

/** Frees a picture's memory: controls then draw nothing. Destroying the source instead would break the renderer. */
export function emptySource(source: TextureSource): void {
  source.unload();
  (source.resource as ImageBitmap | undefined)?.close?.();
  source.resource = null;
  source.uploadMethodId = 'unknown';
  source.pixelWidth = 1;
  source.pixelHeight = 1;
}

/** Memory that a texture takes up on the GPU, in bytes. */
export const textureBytes = (source: TextureSource): number => source.pixelWidth * source.pixelHeight * 4;
