import type { Texture } from 'pixi.js';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '../Clock';
import { bitmapFonts } from './BitmapFont';
import { makeHeadless } from './headless';
import { Loader } from './Loader';

/** Creates the first bytes of a PNG file, which contain the picture's size. */
function png(width: number, height: number): Uint8Array {
  const bytes = Buffer.alloc(24);
  bytes.writeUInt32BE(0x89504e47, 0);
  bytes.writeUInt32BE(width, 16);
  bytes.writeUInt32BE(height, 20);
  return bytes;
}

const json = (value: unknown): Uint8Array => Buffer.from(JSON.stringify(value));

const bag = json({
  frames: {
    'close.png': { frame: { x: 0, y: 0, w: 64, h: 64 }, flip: true },
    'sub/tick.png': {
      frame: { x: 10, y: 20, w: 30, h: 40, idx: 1 },
      spriteSourceSize: { x: 3, y: 4 },
      sourceSize: { w: 64, h: 56 },
    },
  },
  meta: { image: 'bag.png,bag1.png', prefix: 'ui/bag/' },
});

let files: Record<string, Uint8Array>;
let asked: string[];
let loader: Loader;

beforeEach(() => {
  files = {
    'res/atlas/ui/bag.atlas': bag,
    'res/atlas/ui/bag.png': png(256, 128),
    'res/atlas/ui/bag1.png': png(64, 64),
    'ui/alone.png': png(10, 12),
    'a.json': json({ a: 1 }),
    'b.json': json({ b: 1 }),
  };
  asked = [];
  loader = new Loader();
  loader.useAtlasIndex({ 'res/atlas/ui/bag.atlas': ['ui/bag/close.png', 'ui/bag/sub/tick.png'] });
  makeHeadless(loader, async (url) => {
    asked.push(url);
    return files[url] ?? null;
  });
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

const load = (path: string | string[]): Promise<unknown> => new Promise((done) => loader.load(path, {}, done));
const picture = (path: string): Promise<Texture | null> => new Promise((done) => loader.loadTexture(path, done));

describe('loading files', () => {
  it('sends one request for simultaneous loads of the same file', async () => {
    expect(await Promise.all([load('a.json'), load('a.json')])).toEqual([{ a: 1 }, { a: 1 }]);
    expect(asked).toEqual(['a.json']);
    const done = vi.fn();
    loader.load('a.json', {}, done);
    expect(done).toHaveBeenCalledWith({ a: 1 });
  });

  it('loads a list of files even if some are missing or broken', async () => {
    files['broken.json'] = Buffer.from('{');
    const failed: string[] = [];
    loader.on('error', null, (path: string) => failed.push(path));
    expect(await load(['a.json', 'none.json', 'broken.json'])).toBe(false);
    expect(loader.get('a.json')).toEqual({ a: 1 });
    expect(failed.sort()).toEqual(['broken.json', 'none.json']);
    expect(await load([])).toBe(true);
  });

  it('runs at most ten requests at a time, urgent ones first', async () => {
    const running: { url: string; end: (bytes: Uint8Array | null) => void; fail: (error: Error) => void }[] = [];
    loader.requests.fetch = (url) => new Promise((end, fail) => running.push({ url, end, fail }));
    for (let i = 0; i < 11; i++) loader.load(`${i}.txt`, { priority: 4 });
    const urgent = load('now.txt');
    expect(running).toHaveLength(10);
    running[0]!.end(null);
    await vi.waitFor(() => expect(running).toHaveLength(11));
    for (const attempt of [10, 11, 12]) {
      expect(running[attempt]!.url).toBe('now.txt');
      running[attempt]!.fail(new Error('line is down'));
      await vi.waitFor(() => expect(running).toHaveLength(attempt + 2));
    }
    expect(running[13]!.url).toBe('10.txt');
    expect(await urgent).toBeNull();
  });

  it('requests files by their versioned names and rejects paths with ".."', async () => {
    loader.basePath = 'https://cdn.test/';
    loader.versions = { 'a.json': 'a.1a2b3c.json', 'x.y/d.sk.json': '4d5e6f' };
    await load(['a.json', 'b.json', 'https://other.test/c.json', 'x/../../secret.json', 'x.y/d.sk.json']);
    expect(asked).toEqual([
      'https://cdn.test/a.1a2b3c.json',
      'https://cdn.test/b.json',
      'https://other.test/c.json',
      'https://cdn.test/x.y/d.sk.4d5e6f.json',
    ]);
  });
});

describe('pictures', () => {
  it('retries pictures after a connection error only while they are needed', async () => {
    const { fetch } = loader.requests;
    loader.requests.fetch = () => Promise.reject(new TypeError('offline'));
    const seen: (readonly [string, boolean])[] = [];
    const want = (path: string, isWanted: boolean): void =>
      loader.loadTexture(
        path,
        (texture) => seen.push([path, texture !== null]),
        () => isWanted,
      );
    want('ui/bag/close.png', true);
    want('ui/alone.png', true);
    want('ui/bag/sub/tick.png', false);
    await loader.idle();
    expect(seen.map(([, isThere]) => isThere)).toEqual([false, false, false]);
    loader.requests.fetch = fetch;
    seen.length = 0;
    clock.step(1000);
    await vi.waitFor(() => expect(seen).toHaveLength(2));
    expect(Object.fromEntries(seen)).toEqual({ 'ui/bag/close.png': true, 'ui/alone.png': true });
  });

  it('cuts pictures out of the pages of their atlas', async () => {
    const tick = await picture('ui/bag/sub/tick.png');
    expect(asked).toEqual(['res/atlas/ui/bag.atlas', 'res/atlas/ui/bag.png', 'res/atlas/ui/bag1.png']);
    expect(tick).toMatchObject({
      frame: { x: 10, y: 20, width: 30, height: 40 },
      orig: { width: 64, height: 56 },
      trim: { x: 3, y: 4, width: 30, height: 40 },
    });
    const close = loader.texture('ui/bag/close.png')!;
    expect(close.source.pixelWidth).toBe(256);
    expect(close.uvs).toMatchObject({ x0: 0.25, x1: 0, y0: 0, y2: 0.5 });
    expect(loader.gpuBytes).toBe((256 * 128 + 64 * 64) * 4);
  });

  it('loads a picture from its own file if the atlas lacks it', async () => {
    loader.useAtlasIndex({ 'res/atlas/ui/bag.atlas': ['ui/alone.png'], 'gone.atlas': ['ui/late.png'] });
    files['ui/late.png'] = png(3, 4);
    expect(await picture('ui/alone.png')).toMatchObject({ width: 10, height: 12 });
    expect(await picture('ui/late.png')).toMatchObject({ width: 3, height: 4 });
  });

  it('loads a picture that its atlas lacks after an earlier connection error', async () => {
    loader.useAtlasIndex({ 'res/atlas/ui/bag.atlas': ['ui/alone.png'] });
    await picture('ui/bag/close.png');
    const { fetch } = loader.requests;
    loader.requests.fetch = () => Promise.reject(new TypeError('offline'));
    expect(await picture('ui/alone.png')).toBeNull();
    loader.requests.fetch = fetch;
    expect(await picture('ui/alone.png')).not.toBeNull();
  });

  it('falls back to an uncompressed picture, then to the placeholder', async () => {
    files['bg.jpg'] = Buffer.from('ffd8ffe000040000ffc0000b0800200010', 'hex');
    expect(await picture('bg.pvr')).toMatchObject({ width: 16, height: 32 });
    expect(await picture('nobody.png')).toBeNull();
    loader.missingPicture = 'ui/alone.png';
    expect(await picture('nobody.png')).toMatchObject({ width: 10 });
  });

  it.each([
    ['Android', { compressTextureAndroid: true }, 'ktx'],
    ['iPhone', { compressTextureIOS: true }, 'pvr'],
    ['iPhone', { compressTextureIOS: true, astc: true }, 'ktx'],
    ['iPhone', { compressTextureAndroid: true }, 'png'],
  ])('chooses the format of atlas pages on %s with the settings %o', async (userAgent, pages, ending) => {
    vi.stubGlobal('navigator', { userAgent });
    files['res/atlas/ui/bag.atlas'] = json({
      ...JSON.parse(String(bag)),
      meta: { image: 'bag.png,bag1.png', ...pages },
    });
    await load('res/atlas/ui/bag.atlas');
    expect(loader.paths).toEqual(
      ['bag', 'bag1'].map((page) => `res/atlas/ui/${page}.${ending}`).concat('res/atlas/ui/bag.atlas'),
    );
    vi.unstubAllGlobals();
  });

  it('frees all pictures of an atlas when the atlas is cleared', async () => {
    const close = await picture('ui/bag/close.png');
    await picture('ui/alone.png');
    loader.clear('res/atlas/ui/bag.atlas');
    expect(close?.destroyed).toBe(true);
    expect(loader.texture('ui/bag/close.png')).toBeNull();
    expect(loader.paths).toEqual(['ui/alone.png']);
    loader.clear('ui/alone.png');
    expect(loader.gpuBytes).toBe(0);
    expect((await picture('ui/bag/close.png'))?.destroyed).toBe(false);
  });

  it('discards pictures cleared while loading, unless they are requested again', async () => {
    const first = picture('ui/bag/close.png');
    loader.clear('res/atlas/ui/bag.atlas');
    expect(await first).toBeNull();
    await loader.idle();
    expect(loader.paths).toEqual([]);

    void picture('ui/bag/close.png');
    loader.clear('res/atlas/ui/bag.atlas');
    expect(await picture('ui/bag/close.png')).not.toBeNull();
  });

  it('requests no single file for a cleared picture after an earlier connection error', async () => {
    const { fetch } = loader.requests;
    loader.requests.fetch = () => Promise.reject(new TypeError('offline'));
    await picture('ui/bag/close.png');
    loader.requests.fetch = fetch;
    const again = picture('ui/bag/close.png');
    loader.clear('res/atlas/ui/bag.atlas');
    expect(await again).toBeNull();
    expect(asked).not.toContain('ui/bag/close.png');
  });

  it('keeps resources protected by `hold` when they are cleared', async () => {
    await load('res/atlas/ui/bag.atlas');
    loader.hold('res/atlas/ui/bag.atlas');
    loader.clear('res/atlas/ui/bag.atlas');
    expect(loader.texture('ui/bag/close.png')).not.toBeNull();
  });
});

it('retries a skeleton after its reader module failed to load', async () => {
  const reader = '../skeleton/buildSkeleton';
  vi.doMock(reader, () => Promise.reject(new TypeError('offline')));
  const seen: unknown[] = [];
  loader.loadWanted(
    'spinner.sk',
    'skeleton',
    (data: unknown) => seen.push(data),
    () => true,
  );
  await loader.idle();
  vi.resetModules();
  vi.doMock(reader, () => ({ buildSkeleton: async () => ({ data: 'spinner' }) }));
  clock.step(1000);
  await vi.waitFor(() => expect(seen).toEqual([null, 'spinner']));
  vi.doUnmock(reader);
});

it('cancels a queued load without cancelling a later load of the same file', async () => {
  loader.requests.limit = 0;
  const dropped = load('a.json');
  loader.cancel('a.json');
  const again = load('a.json');
  loader.requests.limit = 10;
  void load('b.json');
  expect(await dropped).toBeNull();
  expect(await again).toEqual({ a: 1 });
});

it('registers a bitmap font by its file name', async () => {
  files['font/zmcs.png'] = png(100, 50);
  files['font/zmcs.fnt'] = Buffer.from(
    `<font><info face="x" size="40"/><common lineHeight="48"/><chars>
     <char id="49" x="5" y="6" width="20" height="40" xoffset="1" yoffset="2" xadvance="22" page="0"/></chars></font>`,
  );
  await load('font/zmcs.fnt');
  const font = bitmapFonts.get('zmcs');
  expect(font).toMatchObject({ drawnSize: 40, lineHeight: 48 });
  expect(font?.glyphs.get('1')).toMatchObject({ x: 1, y: 2, advance: 22, texture: { frame: { x: 5, width: 20 } } });
});
