import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { launchChromium } from '../../tools/browser/chromium';
import { clientFiles } from '../../tools/lib/client';
import { dice } from '../../world/kit/chance';
import { outfitOf } from '../../world/kit/clothes';
import { owned } from '../../world/kit/goods';
import type { Player } from '../../world/Player';
import { beginAt } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';
import { toCity } from '../driver/toCity';

const [COIN, LEAF, DRESS] = [200112, 100037, 506141];
const AT_HOME = 1;

let world: World;
let game: BrowserDriver;
beforeAll(async () => {
  world = await startWorld({ port: 0, resources: await clientFiles() });
  beginAt(world, 27);
  const page = await (await launchChromium()).newPage({ viewport: { width: 188, height: 334 }, hasTouch: true });
  game = await BrowserDriver.on(page, world.url);
});
afterAll(async () => {
  await game?.close();
  await world?.close();
});

const player = (): Player => [...world.online()][0]!;
const reads = (control: string, text: string): Promise<void> =>
  expect.poll(() => game.text(control), { timeout: 30_000 }).toBe(text);
const sees = (view: string): Promise<void> => expect.poll(() => game.views(), { timeout: 30_000 }).toContain(view);

async function tap(...controls: string[]): Promise<void> {
  for (const control of controls) {
    await game.place(control);
    await game.settle();
    await game.tap(control);
  }
}

it('throws ten coins, strokes the water once, and wears the dress that comes out of it', async () => {
  vi.spyOn(Math, 'random').mockImplementation(dice('wishes'));
  await enter(game, 'taohua');
  await toCity(game);
  await game.open('WishTreeView');
  await reads('costTen', '10');
  await tap('btnTen', 'btnOK');
  await game.settle();
  await game.scroll('boxDraw', 120, 20);
  await sees('DressDetailView');
  await tap('btnSkip');
  // What is new in a suit is still told.
  await expect
    .poll(
      async () => {
        const top = (await game.views()).at(-1)!;
        if (top === 'DressClothingSuitDialog') await game.closeView(top);
        return top;
      },
      { timeout: 30_000 },
    )
    .toBe('ItemRewardDialog');
  expect([owned(player(), COIN), owned(player(), LEAF), owned(player(), DRESS)]).toEqual([0, 50, 1]);
  // The plain dress that everybody begins with hangs before it.
  const hanger = 'viewClothes/listClothes/1';
  await tap('btnDress', 'listType/1', hanger, 'btnSave');
  await expect.poll(() => outfitOf(player()), { timeout: 30_000 }).toContain(DRESS);

  await game.page.reload();
  await game.page.waitForFunction(() => window.driver);
  await comeBack(game, 'taohua');
  await toCity(game);
  await game.open('WishTreeView');
  await reads('lblCount', '再许 40 个愿，必得一件心愿衣裳');
  await game.open('DressMainView', [AT_HOME]);
  await tap('listType/1');
  // Only what she wears has one.
  await game.skin(`${hanger}/imgSelect`);
  expect(game.errors).toEqual([]);
});
