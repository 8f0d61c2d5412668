import { describe, expect, it, vi } from 'vitest';

const ETC1 = 0x8d64;
const ETC2 = 0x9274;
const ASTC = 0x93b0;
const PVRTC = 0x8c02;

const header = (length: number, values: Readonly<Record<number, number>>): Buffer => {
  const file = Buffer.alloc(length);
  for (const [place, value] of Object.entries(values)) file.writeUInt32LE(value, Number(place));
  return file;
};
const KTX = Buffer.from('ab4b5458203131bb0d0a1a0a', 'hex');
const ktx = (format: number): Buffer => {
  const file = header(64, { 12: 0x04030201, 28: format, 36: 8, 40: 4 });
  KTX.copy(file);
  return Buffer.concat([file, header(20, { 0: 16 })]);
};
const pvr = Buffer.concat([header(52, { 0: 0x03525650, 8: 3, 24: 8, 28: 16 }), Buffer.alloc(64)]);
const png = Buffer.from('89504e470d0a1a0a0000000d494844520000000500000005', 'hex');

/** Simulates a device that supports the given formats. `upload` returns the format and size that WebGL receives. */
async function deviceWith(...formats: number[]) {
  const compressedTexImage2D = vi.fn();
  const gl = { getExtension() {}, getParameter: () => formats, compressedTexImage2D };
  const texture = { _uploads: {} as Record<string, { upload(...args: unknown[]): void }> };
  vi.resetModules();
  const { webgl: device } = await import('./pictures');
  device.renderer = { gl, texture } as unknown as typeof device.renderer;
  const { readCompressed } = await import('./compressed');
  const upload = (source: object): unknown[] => {
    texture._uploads.packed!.upload(source, { target: 1 }, gl);
    return compressedTexImage2D.mock.lastCall!.slice(2, 5);
  };
  return { readCompressed, upload };
}

describe('compressed pictures', () => {
  it.each([
    ['a.ktx', ktx(ETC1), [ETC1], [ETC1, 8, 4]],
    ['a.ktx', ktx(ETC1), [ETC2], [ETC2, 8, 4]],
    ['a.ktx', ktx(ASTC), [ETC2, ASTC], [ASTC, 8, 4]],
    ['a.pvr', pvr, [PVRTC], [PVRTC, 16, 8]],
    ['a.pvr', pvr, [ETC2], null],
    ['a.ktx', ktx(ASTC), [ETC2], null],
    ['a.ktx', ktx(ETC1).subarray(0, 70), [ETC1], null],
    ['a.ktx', png, [ETC1], null],
  ])('uploads %s only if the device supports its format', async (path, file, formats, shown) => {
    const { readCompressed, upload } = await deviceWith(...formats);
    const source = await readCompressed(path, async () => file);
    expect(source && upload(source)).toEqual(shown);
  });
});
