import { afterAll, beforeAll, expect, it } from 'vitest';
import { launchChromium } from '../../tools/browser/chromium';
import { clientFiles } from '../../tools/lib/client';
import { DAY } from '../../world/Clock';
import { grant, owned } from '../../world/kit/goods';
import { powerOf } from '../../world/kit/partners';
import type { Player } from '../../world/Player';
import { beginAt, beginAtNoon } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';
import { toCity } from '../driver/toCity';

const [LI, CAT, FOOD, KEY] = [101, 212073, 200115, 200124];

let world: World;
let game: BrowserDriver;
beforeAll(async () => {
  // A week goes by, which nobody else may live through.
  world = await startWorld({ port: 0, resources: await clientFiles() });
  beginAtNoon(world, 17);
  beginAt(world, 23);
  const page = await (await launchChromium()).newPage({ viewport: { width: 188, height: 334 }, hasTouch: true });
  game = await BrowserDriver.on(page, world.url);
});
afterAll(async () => {
  await game?.close();
  await world?.close();
});

const player = (): Player => [...world.online()][0]!;
const sees = (view: string): Promise<void> => expect.poll(() => game.views(), { timeout: 30_000 }).toContain(view);
const reads = (control: string, text: string): Promise<void> =>
  expect.poll(() => game.text(control), { timeout: 30_000 }).toBe(text);

/** One after the other, each when it stands still. */
async function tap(...controls: string[]): Promise<void> {
  for (const control of controls) {
    await game.place(control);
    await game.settle();
    await game.tap(control);
  }
}

async function win(...controls: string[]): Promise<void> {
  await tap(...controls);
  await sees('ItemRewardDialog');
  await game.closeView('ItemRewardDialog');
}

it('hatches ten eggs, feeds a cat, and lets 阿梨 have it', async () => {
  await enter(game, 'mimi');
  await toCity(game);
  await game.open('PetLotteryView');
  await tap('btnTen', 'btnOK');
  await sees('PetLotteryResultView');
  await tap('btnBack');
  await toCity(game);

  grant(player(), [
    { id: CAT, count: 1 },
    { id: FOOD, count: 70 },
  ]);
  const before = powerOf(player(), LI);
  await game.open('TalentBattleInfoDialog', [LI]);
  // The strongest stands first, and what she has can be seen on the sheet's edge.
  await tap('boxPet', 'list/0/btnEquip', 'boxPet', 'btnUpgrade');
  await reads('lbLevel', 'Lv.1');
  expect(powerOf(player(), LI)).toBeGreaterThan(before);

  await game.page.reload();
  await game.page.waitForFunction(() => window.driver);
  await comeBack(game, 'mimi');
  await toCity(game);
  await game.open('TalentBattleInfoDialog', [LI]);
  await tap('boxPet');
  await reads('lbLevel', 'Lv.1');
});

it('turns four cards of a row on day 24, and takes its bonus', async () => {
  const { clock, store } = world;
  clock.leap(store.data.openTime + 23 * DAY - clock.now());
  await toCity(game);
  grant(player(), [{ id: KEY, count: 4 }]);
  await game.open('TalaashView');
  for (const card of [0, 1, 2, 3]) await win(`list/${card}`);
  await win('hList/0');
  expect(owned(player(), KEY)).toBe(0);
  expect(game.errors).toEqual([]);
});
