import { afterAll, beforeAll, expect, it } from 'vitest';
import { enter, logInAgain } from '../driver/enter';
import type { TestPlayer } from './TestPlayer';
import { openGamePage } from './visit';

const [SHOP, LANTERN_DRESS, CONTEST] = [6, 506101, 700201];
/** Argument that opens `DressMainView` for the player's everyday outfit, not for a contest. */
const AT_HOME = 1;

let game: TestPlayer;
beforeAll(async () => {
  game = await openGamePage();
});
afterAll(() => game.close());

async function closeAbove(view: string): Promise<void> {
  await game.settle();
  for (let top = (await game.views()).at(-1)!; top !== view; top = (await game.views()).at(-1)!) {
    await game.closeView(top);
    await game.settle();
  }
}

/** Returns the button label of the lantern dress in a contest's tips: 查看 (not owned), 穿上 (owned) or 已穿上 (worn). */
async function dressTip(): Promise<string> {
  await game.open('DressCollocationTipsVIew', [CONTEST, true]);
  return game.text('list/2/btnAction');
}

it("keeps a bought dress in the player's outfit after a reload", async () => {
  await enter(game, 'fay.8');
  expect(await dressTip()).toBe('查看');
  await closeAbove('MainCityView');

  await game.open('DressShopView2', [SHOP, '', LANTERN_DRESS]);
  await game.tap('btnBuy');
  await game.tap('btnConfirm');
  await closeAbove('MainCityView');

  await game.open('DressMainView', [AT_HOME]);
  await game.settle();
  expect(await dressTip()).toBe('穿上');
  // Retry, because the dressing room may still be loading the player's clothes.
  const putOn = async () => {
    await game.tap('list/2/btnAction');
    return game.text('list/2/btnAction');
  };
  await expect.poll(putOn, { timeout: 20_000 }).toBe('已穿上');
  await closeAbove('DressMainView');
  await game.tap('btnSave');
  await game.settle();
  await game.tap('btnClose');
  // Retry until the server has confirmed the new outfit.
  const worn = async () => {
    await closeAbove('MainCityView');
    return dressTip();
  };
  await expect.poll(worn, { timeout: 20_000 }).toBe('已穿上');

  await game.reload();
  await logInAgain(game, 'fay.8');
  expect(await dressTip()).toBe('已穿上');
  expect(game.errors).toEqual([]);
});

it('saves the name of an outfit plan even if the next tap opens another view', async () => {
  await closeAbove('MainCityView');
  await game.open('DressMainView', [AT_HOME]);
  // Test two cases: the list of outfit plans still has to load at first, but opens at once the second time.
  for (const name of ['灯会', '夜游']) {
    await game.settle();
    await game.type('viewPlan/txtName', name);
    await game.tap('btnPlan');
    await closeAbove('DressMainView');
  }
  await game.tap('viewPlan/boxArrow');
  await expect.poll(() => game.text('viewPlan/list/0'), { timeout: 20_000 }).toBe('夜游');
  expect(game.errors).toEqual([]);
});
