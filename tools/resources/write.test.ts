import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { readPictureSize } from '#engine/load/headless';
import { Loader } from '#engine/load/Loader';
import { filesBelow } from '../lib/files';
import { expandComputedName } from './named';
import { readResource } from './readResource';
import { releasedFiles, writeResources } from './write';

it('writes files with identical content only once', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'release-'));
  const texts = { 'icon/item/7.png': 'seven', 'icon/a.png': 'one', 'ui/b.png': 'one', 'ui/b.txt': 'one' };
  try {
    await writeResources(
      folder,
      new Map(Object.entries(texts).map(([path, text]) => [path, async () => Buffer.from(text)])),
    );
    const loader = new Loader();
    loader.versions = JSON.parse(await readFile(join(folder, 'version.json'), 'utf8'));
    for (const [path, text] of Object.entries(texts)) {
      expect(loader.url(path)).toMatch(/^[\w/]+\.[\w-]{4}\.\w{3}$/);
      expect(await readFile(join(folder, loader.url(path)), 'utf8'), path).toBe(text);
    }
    expect(loader.url('ui/b.png')).toBe(loader.url('icon/a.png'));
    expect(filesBelow(folder)).toHaveLength(5);
  } finally {
    await rm(folder, { recursive: true });
  }
});

it('releases the packed atlas page, not a new drawing, if code contains its path', async () => {
  const page = 'res/atlas/ui/common/pj/wupin.png';
  const released = await (await releasedFiles()).get(page)!();
  expect(readPictureSize(released)).toEqual(readPictureSize((await readResource(page))!));
});

it.each([
  ['ui/bag/close.png', ['ui/bag/close.png']],
  [`ui/kit/\${isReady ? 'smallGold' : 'smallGreen'}.png`, ['ui/kit/smallGold.png', 'ui/kit/smallGreen.png']],
  [`star\${lit ? '' : '_1'}_\${tier}`, [...'0123456789'].flatMap((tier) => [`star_${tier}`, `star_1_${tier}`])],
  [`ui/kit/\${name}.png`, []],
])('expands a computed resource name into all its possible values: %s', (name, names) => {
  expect(expandComputedName(name).sort()).toEqual([...names].sort());
});
