import { afterAll, beforeAll, expect, it } from 'vitest';
import { enter, logInAgain } from '../driver/enter';
import { returnToCity } from '../driver/returnToCity';
import type { TestPlayer } from './TestPlayer';
import { openGamePage } from './visit';

const PLAYER = 'emma-6';
/** Name of the image that shows the first piece of furniture in the first shop. */
const RACK = '31110_1';

let game: TestPlayer;
beforeAll(async () => {
  game = await openGamePage();
});
afterAll(() => game.close());

/** Opens the first shop. Retries, since a popup may still open and cover the street. */
async function openShop(): Promise<void> {
  const tap = async (): Promise<true> => {
    await returnToCity(game);
    await game.tap('uiBuilding1');
    return true;
  };
  await expect.poll(tap, { timeout: 60_000 }).toBe(true);
}

async function enterShop(): Promise<void> {
  await openShop();
  await game.settle();
}

/** Reads the shop's income per minute. */
const income = async (): Promise<number> => Number.parseInt(await game.text('lbMoneySpeed'), 10);

it('keeps bought furniture and its income after a reload', async () => {
  await enter(game, PLAYER);
  await openShop();
  await game.tap('btnBuild');
  // The response can take long on a busy machine.
  await expect.poll(() => game.views(), { timeout: 60_000 }).toContain('BuildingBuySucDialog');
  await enterShop();
  expect(await income()).toBe(600);
  await game.tap('btnExtension');
  await game.settle();
  expect(await income()).toBe(660);

  const plain = await game.skin(RACK);
  await game.tap('btnDecorate');
  await game.tap('list/1/imgBg');
  await game.settle();
  const better = await game.skin(RACK);
  expect([better === plain, await income()]).toEqual([false, 660]);
  await game.tap('btnClose');
  await game.settle();
  expect(await game.skin(RACK)).toBe(plain);

  await game.tap('btnDecorate');
  await game.tap('list/1/btnBuy');
  await game.tap('btnConfirm');
  await game.settle();
  expect([await game.skin(RACK), await income()]).toEqual([better, 680]);

  await game.reload();
  await logInAgain(game, PLAYER);
  await enterShop();
  expect([await game.skin(RACK), await income()]).toEqual([better, 680]);
  expect(game.errors).toEqual([]);
});
