import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { launchChromium } from '../../tools/browser/chromium';
import { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';

let game: BrowserDriver;
beforeAll(async () => {
  // Few pixels: they are drawn without a graphics card.
  const page = await (await launchChromium()).newPage({ viewport: { width: 188, height: 334 }, hasTouch: true });
  game = await BrowserDriver.on(page, inject('url'));
});
afterAll(() => game.close());

const reads = (control: string, text: string): Promise<void> =>
  expect.poll(() => game.text(control), { timeout: 30_000 }).toBe(text);

/** New clothes are shown before the reward that they are a part of. */
async function backTo(view: string): Promise<void> {
  for (;;) {
    await game.settle();
    const top = (await game.views()).at(-1)!;
    if (top === view) return;
    await game.closeView(top);
  }
}

it('buys diamonds, takes the gifts of her VIP level, and finds all that again', async () => {
  await enter(game, 'rita');
  await game.tap('viewRes');
  await game.tap('list/0');
  await reads('RechargeDiamondView/viewRes', '220');
  await reads('progress', '还差 240 点\nVIP2 等着你\n60/300');

  await game.tap('btnPrivilege');
  await game.tap('btnBuy');
  await game.tap('btnConfirm');
  await reads('VipDetailView/viewRes', '190');
  await backTo('VipDetailView');
  await game.tap('btnLeft');
  await game.tap('btnBuy');
  await backTo('VipDetailView');
  const mine = async () => [await game.text('txtVip'), await game.text('MainCityView/viewRes')];
  await backTo('MainCityView');
  expect(await mine()).toEqual(['V1', '190']);

  await game.page.reload();
  await game.page.waitForFunction(() => window.driver);
  await comeBack(game, 'rita');
  await reads('txtVip', 'V1');
  expect(await mine()).toEqual(['V1', '190']);
  await game.tap('boxVIP');
  expect(await game.text('VipDetailView/lbName')).toBe('VIP1 专属礼包');
  expect(await game.skin('imgAlreadyBuy')).toBe('ui/kit/done.png');
  expect(game.errors).toEqual([]);
});
