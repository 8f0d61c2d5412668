import { type GlTexture, TextureSource } from 'pixi.js';
import { type AtlasCompression, webgl } from './pictures';

// Pictures that stay compressed in GPU memory. This module is loaded on demand, with the first compressed picture.

/** Compressed pixels with their WebGL format. */
interface Packed {
  readonly format: number;
  readonly width: number;
  readonly height: number;
  readonly blocks: Uint8Array;
}

const ETC1 = 0x8d64;
/** WebGL code of the ETC2 texture format. Devices that support ETC2 can also read ETC1 textures. */
const ETC2 = 0x9274;
/** First format of the ASTC family. Devices support either all of them or none. */
const ASTC = 0x93b0;
const PVRTC_4_RGBA = 0x8c02;
const METHOD = 'packed';

class PackedSource extends TextureSource {
  constructor(readonly packed: Packed) {
    const { width, height } = packed;
    super({ width, height, alphaMode: 'premultiplied-alpha', addressMode: 'clamp-to-edge', autoGarbageCollect: false });
    this.uploadMethodId = METHOD;
  }
}

const uploader = {
  id: METHOD,
  upload({ packed }: PackedSource, { target }: GlTexture, gl: WebGLRenderingContext): void {
    const { format, width, height, blocks } = packed;
    enableFormats(gl);
    gl.compressedTexImage2D(target, 0, format, width, height, 0, blocks);
  },
};

/** Enables the compressed formats. Required again after each loss of the WebGL context. */
function enableFormats(gl: WebGLRenderingContext): void {
  for (const name of ['etc', 'etc1', 'astc', 'pvrtc']) gl.getExtension(`WEBGL_compressed_texture_${name}`);
}

let formats: ReadonlySet<number> | null = null;

/** Compressed texture formats that the device supports. Empty without a renderer. */
function supportedFormats(): ReadonlySet<number> {
  if (formats || !webgl.renderer) return formats ?? new Set();
  const { gl, texture } = webgl.renderer;
  enableFormats(gl);
  // Register the uploader through a private field: PixiJS only accepts uploaders before it starts, when this module
  // isn't loaded yet.
  (texture as unknown as { _uploads: Record<string, unknown> })._uploads[METHOD] = uploader;
  formats = new Set(gl.getParameter(gl.COMPRESSED_TEXTURE_FORMATS) as Uint32Array);
  return formats;
}

/** Reads a KTX or PVR picture. Returns null if the file is missing or invalid, or if its format isn't supported. */
export async function readCompressed(
  path: string,
  read: (path: string) => Promise<Uint8Array | null>,
): Promise<TextureSource | null> {
  const known = supportedFormats();
  const isPvr = path.endsWith('.pvr');
  const held = isPvr ? [PVRTC_4_RGBA] : [ETC1, ETC2, ASTC];
  const bytes = held.some((format) => known.has(format)) && (await read(path));
  if (!bytes) return null;
  const file = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const packed = isPvr ? readPvr(file) : readKtx(file);
  if (!packed) return null;
  const format = packed.format === ETC1 && !known.has(ETC1) ? ETC2 : packed.format;
  return known.has(format) ? new PackedSource({ ...packed, format }) : null;
}

/** Reads the largest mipmap level of a KTX file. */
function readKtx(file: DataView): Packed | null {
  const HEADER = 64;
  if (file.byteLength <= HEADER || file.getUint32(0) !== 0xab4b5458) return null;
  const isLittle = file.getUint32(12, true) === 0x04030201;
  const at = (place: number): number => file.getUint32(place, isLittle);
  const start = HEADER + at(60);
  return pictureIn(file, { format: at(28), width: at(36), height: at(40), start: start + 4, size: at(start) });
}

/** Reads the largest mipmap level of a PVR file. Supports only the format with 4 bits per pixel. */
function readPvr(file: DataView): Packed | null {
  const HEADER = 52;
  const PVRTC_4 = 3;
  const at = (place: number): number => file.getUint32(place, true);
  if (file.byteLength <= HEADER || at(0) !== 0x03525650 || at(8) !== PVRTC_4) return null;
  const [height, width] = [at(24), at(28)];
  const size = (Math.max(width, 8) * Math.max(height, 8)) / 2;
  return pictureIn(file, { format: PVRTC_4_RGBA, width, height, start: HEADER + at(48), size });
}

interface Place extends Omit<Packed, 'blocks'> {
  readonly start: number;
  readonly size: number;
}

function pictureIn(file: DataView, { start, size, ...picture }: Place): Packed | null {
  if (start + size > file.byteLength) return null;
  return { ...picture, blocks: new Uint8Array(file.buffer, file.byteOffset + start, size) };
}

/** File extension of the atlas pages that suit this device. */
export function atlasPageExtension({ compressTextureAndroid, compressTextureIOS, astc }: AtlasCompression): string {
  const { userAgent } = navigator;
  if (compressTextureAndroid && /Android/.test(userAgent)) return '.ktx';
  if (compressTextureIOS && /iPhone|iPad|iPod/.test(userAgent)) return astc ? '.ktx' : '.pvr';
  return '.png';
}
