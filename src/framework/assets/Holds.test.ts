import { beforeEach, expect, it } from 'vitest';
import { makeHeadless } from '#engine/load/headless';
import { loader } from '#engine/load/Loader';
import { Node } from '#engine/Node';
import { ResourceUsage } from './ResourceUsage';

/** PNG header with the size of an icon (100 pixels) or of a large picture (2000 pixels, 16 MB when decoded). */
function picture(url: string): Buffer {
  const bytes = Buffer.alloc(24);
  const side = url.includes('icon') ? 100 : 2000;
  bytes.writeUInt32BE(0x89504e47, 0);
  bytes.writeUInt32BE(side, 16);
  bytes.writeUInt32BE(side, 20);
  return bytes;
}

beforeEach(() => makeHeadless(loader, async (url) => picture(url)));

it('frees the oldest unused pictures first when memory runs short', async () => {
  const holds = new ResourceUsage(() => false);
  const icon = 'icon/coin.png';
  const views = [icon, ...[1, 2, 3, 4, 5].map((i) => `view/${i}.png`)].map((path) => ({ node: new Node(), path }));
  const open = async ({ node, path }: (typeof views)[number]): Promise<void> => {
    holds.use(path, node);
    await new Promise<void>((done) => loader.loadTexture(path, () => done()));
  };
  const close = ({ node }: (typeof views)[number]): void => {
    holds.release(node);
    holds.sweep();
  };
  for (const view of views.slice(0, 5)) {
    await open(view);
    close(view);
  }
  expect(loader.paths).toHaveLength(5);
  // Pictures 1 and 2 are used again, by a view and by a direct load, so they must not be freed.
  await open(views[1]!);
  await new Promise<void>((done) => loader.loadTexture('view/2.png', () => done()));
  await open(views[5]!);
  expect(loader.paths).toEqual([icon, ...[1, 2, 4, 5].map((i) => `view/${i}.png`)]);
  loader.makeRoom(0);
  expect(loader.paths).toEqual([1, 2, 5].map((i) => `view/${i}.png`));
  for (const view of [views[1]!, views[5]!]) close(view);
  loader.makeRoom(0);
  expect(loader.paths).toEqual(['view/2.png']);
  loader.clear('view/2.png');
});
