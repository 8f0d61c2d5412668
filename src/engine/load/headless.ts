import { TextureSource } from 'pixi.js';
import type { Loader } from './Loader';
import type { Fetch } from './Requests';

/** Makes a loader work without a browser: `read` provides the files, and textures have a size but no pixels. */
export function makeHeadless(loader: Loader, read: Fetch): void {
  loader.requests.fetch = read;
  loader.decode = async (bytes) => new TextureSource(readPictureSize(bytes));
}

/** Reads the size of a PNG, JPEG or WebP picture from its header. */
export function readPictureSize(bytes: Uint8Array): { width: number; height: number } {
  const data = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  if (data.getUint32(0) === 0x89504e47) return { width: data.getUint32(16), height: data.getUint32(20) };
  if (data.getUint16(0) === 0xffd8) return jpegSize(data);
  if (data.getUint32(0) === 0x52494646) return webpSize(data);
  throw new Error('unknown picture format: only PNG, JPEG and WebP are supported');
}

function webpSize(data: DataView): { width: number; height: number } {
  switch (data.getUint32(12)) {
    case 0x56503820: // Lossy format ("VP8 ")
      return { width: data.getUint16(26, true) & 0x3fff, height: data.getUint16(28, true) & 0x3fff };
    case 0x5650384c: {
      // Lossless format ("VP8L"): width and height have 14 bits each
      const bits = data.getUint32(21, true);
      return { width: (bits & 0x3fff) + 1, height: ((bits >> 14) & 0x3fff) + 1 };
    }
    default: // Extended format ("VP8X"): width and height have 24 bits each
      return { width: (data.getUint32(24, true) & 0xffffff) + 1, height: (data.getUint32(26, true) >>> 8) + 1 };
  }
}

function jpegSize(data: DataView): { width: number; height: number } {
  for (let at = 2; at < data.byteLength; at += 2 + data.getUint16(at + 2)) {
    const kind = data.getUint8(at + 1);
    const isFrame = kind >= 0xc0 && kind <= 0xcf && kind !== 0xc4 && kind !== 0xc8 && kind !== 0xcc;
    if (isFrame) return { width: data.getUint16(at + 7), height: data.getUint16(at + 5) };
  }
  throw new Error('the JPEG file has no frame header');
}
