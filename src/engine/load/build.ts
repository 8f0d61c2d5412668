import { Texture, type TextureSource } from 'pixi.js';
import { buildSound } from '../sound/Sound';
import { BitmapFont, bitmapFonts } from './BitmapFont';
import { type FontIndex, fonts } from './fonts';
import {
  type Atlas,
  atlasPagePaths,
  createAtlasTextures,
  isCompressed,
  type PictureDecoder,
  uncompressedPaths,
} from './pictures';

export type ResourceType =
  'image' | 'json' | 'text' | 'xml' | 'binary' | 'atlas' | 'ttf' | 'fnt' | 'sound' | 'skeleton' | 'ani';

export interface Resource {
  readonly data: unknown;
  readonly source?: TextureSource;
  /** Textures that the resource provides, by path. */
  readonly pictures?: ReadonlyMap<string, Texture>;
  /** Paths of resources that were loaded for this one and are freed with it. */
  readonly parts?: readonly string[];
  /** The resource can't be freed while this returns true. */
  readonly isUsed?: () => boolean;
}

/** Settings and helper functions for building a resource from its file. */
export interface BuildContext {
  readonly path: string;
  /** Family under which a font is registered. */
  readonly family: string;
  readonly decode: PictureDecoder;
  readonly missingPicture: string;
  read(path: string): Promise<Uint8Array | null>;
  /** Loads another resource that this resource needs, such as a picture of a skeleton. */
  also<T>(path: string, type: ResourceType): Promise<T | null>;
  /** Awaits a dynamically imported module. If that fails, the resource counts as lost and can be retried. */
  code<T>(module: Promise<T>): Promise<T>;
  fontIndex(): Promise<FontIndex>;
  url(path: string): string;
}

type Build = (making: BuildContext) => Promise<Resource | null>;

const TYPES: Readonly<Record<string, ResourceType>> = {
  png: 'image',
  jpg: 'image',
  jpeg: 'image',
  webp: 'image',
  ktx: 'image',
  pvr: 'image',
  json: 'json',
  txt: 'text',
  xml: 'xml',
  atlas: 'atlas',
  ttf: 'ttf',
  fnt: 'fnt',
  mp3: 'sound',
  ogg: 'sound',
  sk: 'skeleton',
  ani: 'ani',
};

/** Type of a resource, from the file extension. Files with an unknown extension are loaded as bytes. */
export const resourceTypeOf = (path: string): ResourceType =>
  TYPES[/\.(\w+)(?:[?#].*)?$/.exec(path)?.[1]?.toLowerCase() ?? ''] ?? 'binary';

/** File name without the folder and the extension. */
export const baseName = (path: string): string => /([^/]*?)(?:\.\w+)?$/.exec(path)?.[1] ?? path;

export const decodeText = (bytes: Uint8Array): string => new TextDecoder().decode(bytes);
const jsonOf = (bytes: Uint8Array): unknown => JSON.parse(decodeText(bytes));

const from =
  (convert: (bytes: Uint8Array) => unknown): Build =>
  async (making) => {
    const bytes = await making.read(making.path);
    return bytes && { data: convert(bytes) };
  };

const raw = from((bytes) => bytes);
const text = from(decodeText);
const json = from(jsonOf);

/** Loads the reader of compressed pictures on first use. */
const compressed = (making: BuildContext) => making.code(import('./compressed'));

const image: Build = async (making) => {
  const { path } = making;
  const show = (source: TextureSource): Resource => {
    const data = new Texture({ source, label: path });
    return { data, source, pictures: new Map([[path, data]]) };
  };
  const packed = isCompressed(path) && (await (await compressed(making)).readCompressed(path, making.read));
  if (packed) return show(packed);
  for (const file of [...uncompressedPaths(path), making.missingPicture]) {
    const bytes = file ? await making.read(file) : null;
    if (bytes) return show(await making.decode(bytes));
  }
  return null;
};

const atlas: Build = async (making) => {
  const bytes = await making.read(making.path);
  if (!bytes) return null;
  const data = jsonOf(bytes) as Atlas;
  const { meta } = data;
  const isPacked = meta?.compressTextureAndroid || meta?.compressTextureIOS;
  const ending = isPacked ? (await compressed(making)).atlasPageExtension(meta) : '.png';
  const parts = atlasPagePaths(making.path, data).map((page) => page.replace('.png', ending));
  const pages: (Texture | null)[] = [];
  for (const page of parts) pages.push(await making.also<Texture>(page, 'image'));
  return { data, pictures: createAtlasTextures(making.path, data, pages), parts };
};

/** Registers a font. If the font index lists it, its parts are loaded when texts need them. */
const ttf: Build = async (making) => {
  const { family } = making;
  const path = making.path.replace(/#.*/, '');
  const parts = (await making.fontIndex())[path];
  if (parts) fonts.addParts(family, parts, (file) => making.url(file));
  else {
    const bytes = await making.read(path);
    if (!bytes) return null;
    await fonts.addWhole(family, bytes);
  }
  return { data: family };
};

const fnt: Build = async (making) => {
  const bytes = await making.read(making.path);
  if (!bytes) return null;
  const page = making.path.replace(/\.\w+$/, '.png');
  const picture = await making.also<Texture>(page, 'image');
  if (!picture) return null;
  const data = BitmapFont.from(decodeText(bytes), picture);
  bitmapFonts.set(baseName(making.path), data);
  return { data, parts: [page] };
};

export const build: Readonly<Record<ResourceType, Build>> = {
  binary: raw,
  sound: (making) => buildSound(making),
  // Loads the skeleton reader on first use: the login window doesn't need it.
  skeleton: async (making) => (await making.code(import('../skeleton/buildSkeleton'))).buildSkeleton(making),
  text,
  xml: text,
  json,
  ani: json,
  image,
  atlas,
  ttf,
  fnt,
};
