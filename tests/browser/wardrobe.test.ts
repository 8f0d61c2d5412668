import { afterAll, beforeAll, expect, it } from 'vitest';
import { enter, logInAgain } from '../driver/enter';
import type { TestPlayer } from './TestPlayer';
import { openGamePage } from './visit';

const [SHOP, LANTERN_DRESS, CONTEST] = [6, 506101, 700201];
/** Opens the dressing room for the player's own outfit, not for a contest. */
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

/** Button label of the dress in a contest's tips: 查看 (not owned), 穿上 (owned) or 已穿上 (worn). */
async function dressTip(): Promise<string> {
  await game.open('DressCollocationTipsVIew', [CONTEST, true]);
  return game.text('list/2/btnAction');
}

it('keeps a bought dress on after a reload', async () => {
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
  // Retry: the dressing room requests the player's clothes when it opens.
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

it('saves the name of an outfit plan even if the next tap opens a view at once', async () => {
  await closeAbove('MainCityView');
  await game.open('DressMainView', [AT_HOME]);
  // The first time, the plan view has to be loaded; the second time, it opens at once.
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
