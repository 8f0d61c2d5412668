import type { WebSocketRoute } from 'playwright-core';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { enter, logInAgain, signUp } from '../driver/enter';
import { returnToCity } from '../driver/returnToCity';
import type { TestPlayer } from './TestPlayer';
import { newPage, openGamePage } from './visit';

let game: TestPlayer;
/** Both ends of each WebSocket connection. While `isDown` is true, new connections are closed at once. */
const sockets: WebSocketRoute[] = [];
let isDown = false;

beforeAll(async () => {
  const page = await newPage();
  await page.routeWebSocket(/./, async (line) => {
    if (isDown) await line.close();
    else sockets.push(line, line.connectToServer());
  });
  game = await openGamePage({ page });
});
afterAll(() => game.close());

/** Closes all views above `view`, such as reward dialogs and the presentation of new clothes. */
async function backTo(view: string): Promise<void> {
  for (;;) {
    await game.settle();
    const top = (await game.views()).at(-1)!;
    if (top === view) return;
    await game.closeView(top);
  }
}

it('keeps bought diamonds and VIP gifts after a reload', async () => {
  await enter(game, 'rita');
  await game.tap('viewRes');
  await game.tap('list/0');
  await game.reads('RechargeDiamondView/viewRes', '220');
  await game.reads('progress', '还差 240 点\nVIP2 等着你\n60/300');

  await game.tap('btnPrivilege');
  await game.tap('VipDetailView/btnBuy');
  await game.tap('btnConfirm');
  await game.reads('VipDetailView/viewRes', '190');
  await backTo('VipDetailView');
  await game.tap('btnLeft');
  await game.tap('btnBuy');
  await backTo('VipDetailView');
  const mine = async () => [await game.text('txtVip'), await game.text('MainCityView/viewRes')];
  await backTo('MainCityView');
  expect(await mine()).toEqual(['V1', '190']);

  await game.reload();
  await logInAgain(game, 'rita');
  await game.reads('txtVip', 'V1');
  expect(await mine()).toEqual(['V1', '190']);
  await game.tap('boxVIP');
  expect(await game.text('VipDetailView/lbName')).toBe('VIP1 专属礼包');
  expect(await game.skin('imgAlreadyBuy')).toBe('ui/kit/done.png');
  expect(game.errors).toEqual([]);
});

/** Reads the shops' income per minute in the main city. */
async function income(): Promise<number> {
  await returnToCity(game);
  const [, amount, unit] = /([\d.]+)(万?)/.exec(await game.text('txtMakeMoneySpeed')) ?? [];
  return Number(amount) * (unit ? 10_000 : 1);
}

async function buyCard(tab: number): Promise<void> {
  await game.open('MonthCardView', tab);
  await game.tap('btnGet');
  await expect.poll(() => game.views(), { timeout: 60_000 }).toContain('ItemRewardDialog');
  await backTo('MonthCardView');
  expect(await game.text('card/lbNote')).toBe('还有30天');
}

/** Opens the exchange shop and checks how often its first item can still be bought today. */
const expectStock = async (left: string): Promise<void> => {
  await game.open('ShopExchangeView');
  await game.reads('listFixed/0/labLimits', left);
};

it("raises the shops' income as soon as a monthly card is bought", async () => {
  await game.reload();
  await signUp(game, 'rita.12');
  const before = await income();
  await buyCard(0);
  expect(await income()).toBeGreaterThan(before);

  await expectStock('3/3');
  await game.tap('listFixed/0/btnExchange');
  await game.tap('ShopConfirmBuySingleView/btnOK');
  await game.reads('listFixed/0/labLimits', '2/3');
  expect(game.errors).toEqual([]);
});

it('delivers a purchase exactly once when the connection drops during payment', async () => {
  const before = await income();
  await game.page.route('**/pay/sandbox.do', async (route) => {
    isDown = true;
    for (const line of sockets.splice(0)) await line.close();
    await route.fulfill({ response: await route.fetch() });
    isDown = false;
  });
  await buyCard(1);
  const after = await income();
  expect(after).toBeGreaterThan(before);

  await game.reload();
  await logInAgain(game, 'rita.12');
  expect(await income()).toBe(after);
  await expectStock('2/3');
  await game.open('MonthCardView', 1);
  expect(await game.text('card/lbNote')).toBe('还有30天');
});
