import { readFile } from 'node:fs/promises';
import type { Rectangle } from 'pixi.js';
import subsetFont from 'subset-font';
import { describe, expect, it } from 'vitest';
import { pictureOf } from '#assets/art/catalogue';
import { type FontIndex, parseFontRange } from '#engine/load/fonts';
import { makeHeadless } from '#engine/load/headless';
import { Loader } from '#engine/load/Loader';
import { maokenFontPath } from '../fonts/maoken';
import { charactersOf } from '../fonts/merge';
import { readResource } from './readResource';

const json = async (path: string): Promise<any> => JSON.parse(String(await readResource(path)));

describe('resources', () => {
  const loader = new Loader();
  makeHeadless(loader, readResource);

  it('packs shared interface pictures in the right size and without overlap', async () => {
    const index = await json('fileconfig.json');
    loader.useAtlasIndex(index);
    const kit = index['res/atlas/ui/kit.atlas'] as string[];
    await new Promise<void>((done) => loader.loadTexture('ui/kit/avatar.png', () => done()));
    const frames = kit.map((path) => {
      const texture = loader.texture(path)!;
      expect(texture, path).toMatchObject({ width: pictureOf(path).width, height: pictureOf(path).height });
      expect(texture.source.width, path).toBeGreaterThan(texture.frame.right);
      expect(texture.source.height, path).toBeGreaterThan(texture.frame.bottom);
      return texture.frame;
    });
    // Identical pictures share one position in the atlas.
    const isApart = ({ x, y }: Rectangle, other: Rectangle): boolean => x !== other.x || y !== other.y;
    const overlapping = frames.filter((one) => frames.some((other) => isApart(one, other) && other.intersects(one)));
    expect(overlapping).toEqual([]);
  });

  it.each([
    ...['../package.json', 'a/../../x.png', '/etc/passwd', 'C:/x.png', '..\\x.png', 'none.json'],
    ...['icon/pet/12345.png', 'ui/bg/anything.jpg', 'ani/anything.sk', 'dress/newClothes/12345/sk.png'],
  ])('never draws or reads what the game never uses: %s', async (path) => {
    expect(await readResource(path)).toBeNull();
  });
});

it.each(['version.json', 'ui/arena/gallery_5.png'])(
  'answers many requests for %s without blocking players',
  async (path) => {
    await readResource(path);
    const start = performance.now();
    // Searching for changed source files or drawing the picture again would take about 100 ms for each request.
    for (let i = 0; i < 200; i++) await readResource(path);
    expect(performance.now() - start).toBeLessThan(5000);
  },
);

it('begins the walking animation of passers-by with a standing picture', () => {
  const frame = (name: string) => pictureOf(`effect/mainLittlePeople/zc_05/zc_05-${name}.png`);
  expect(frame('move_0')).toEqual(frame('idle_1'));
  expect(frame('move_0')).not.toEqual(frame('move_1'));
});

it('packs mirrored animation frames only once', async () => {
  const { frames } = await json('res/atlas/effect/mainLittlePeople.atlas');
  const step = (name: string) => frames[`effect/mainLittlePeople/zc_05/zc_05-${name}.png`];
  expect(step('move_b_1')).toEqual({ ...step('move_1'), flip: true });
});

it('provides a font file for each character of the display font', async () => {
  const index: FontIndex = await json('font/index.json');
  const parts = index['font/fz.ttf']!.map(({ file, range }) => ({ file, codes: new Set(charactersIn(range)) }));
  const partOf = (code: number) => parts.find(({ codes }) => codes.has(code));
  const missing = charactersOf(await readFile(await maokenFontPath())).filter(
    (code) => code <= 0xffef && !partOf(code),
  );
  expect(missing).toEqual([]);
  // Check three characters: one from the game's texts, one that only players type, and "ā", which the font for Latin
  // letters lacks.
  for (const letter of ['花', '乂', 'ā']) {
    const code = letter.codePointAt(0)!;
    const piece = (await readResource(partOf(code)!.file))!;
    expect(charactersOf(await subsetFont(piece, letter, { targetFormat: 'sfnt' })), letter).toContain(code);
  }
});

const charactersIn = (range: string): number[] =>
  parseFontRange(range).flatMap(([from, to]) => Array.from({ length: to - from + 1 }, (_, i) => from + i));
