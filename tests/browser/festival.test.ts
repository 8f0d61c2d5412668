import { afterAll, beforeAll, expect, it } from 'vitest';
import { Clock, DAY, HOUR } from '../../world/Clock';
import { DIAMONDS, grant, owned } from '../../world/kit/goods';
import type { Player } from '../../world/Player';
import { beginAt } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import type { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';
import { toCity } from '../driver/toCity';
import { openBrowser, resources, SMALL, visit } from './visit';

const [TICKET, PACKET] = [200050, 212512];
const NOON = Date.UTC(2026, 5, 2, 4);

let world: World;
let dora: BrowserDriver;
let lina: BrowserDriver;
let player: Player;

beforeAll(async () => {
  // Time stands still for the neighbours, so that none of them is quicker.
  world = await startWorld({ port: 0, resources, clock: new Clock(() => NOON) });
  // Two days before the spring festival, whose rains come by themselves.
  world.store.data.openTime = NOON - 26 * DAY;
  beginAt(world, 30);
  const browser = await openBrowser();
  const arrive = async (name: string): Promise<BrowserDriver> => {
    const game = await visit(await browser.newPage(SMALL), { address: world.url });
    await enter(game, name);
    await toCity(game);
    return game;
  };
  dora = await arrive('dora');
  player = [...world.online()][0]!;
  lina = await arrive('lina');
});
afterAll(async () => {
  await dora?.close();
  await world?.close();
});

const sees = (game: BrowserDriver, view: string): Promise<void> =>
  expect.poll(async () => (await game.views()).at(-1), { timeout: 30_000 }).toBe(view);
const reads = (game: BrowserDriver, control: string, text: string): Promise<void> =>
  expect.poll(() => game.text(control), { timeout: 30_000 }).toBe(text);

it('shares a packet of 60 diamonds that was sent on one page and is taken from the chat on another', async () => {
  grant(player, [{ id: PACKET, count: 1 }]);
  await sees(dora, 'RedpacketSendDialog');
  await dora.tap('btnSend');
  // It comes to both; the second one finds it again in the chat.
  await sees(lina, 'RedpacketReceiveDialog');
  await lina.closeView('RedpacketReceiveDialog');
  await lina.tap('boxChatPreview');
  await expect.poll(() => lina.text('listChat')).toContain('快来抢');
  await lina.tap('listChat/html');
  await sees(lina, 'RedpacketReceiveDialog');
  await lina.tap('btnOpen');
  await sees(lina, 'RedpacketGrabInfoDialog');
  await reads(lina, 'lbRemain', '1/6');

  await sees(dora, 'RedpacketReceiveDialog');
  const before = owned(player, DIAMONDS);
  await dora.tap('btnOpen');
  await sees(dora, 'RedpacketGrabInfoDialog');
  await reads(dora, 'lbRemain', '2/6');
  // Both see what the first one had; the rest of the sum is what the second one got.
  const [first, both] = [await lina.text('lbCountInfo'), await dora.text('lbCountInfo')].map(Number.parseFloat);
  expect(await dora.text('listInfo')).toContain(await lina.text('listInfo/0/lbName'));
  expect(owned(player, DIAMONDS) - before).toBe(both! - first!);
  await toCity(dora);
});

it('finds the plot ripe that she sowed before she left, and harvests it once', async () => {
  await dora.open('FarmView');
  await dora.tap('field/v1');
  await dora.tap('listItem/1');
  await reads(dora, 'field/v1/lbSeedName', '茶苗');
  await dora.page.goto('about:blank');
  await expect.poll(() => player.isOnline).toBe(false);
  world.clock.leap(HOUR);
  await dora.page.goBack();
  await dora.page.waitForFunction(() => window.driver);
  await comeBack(dora, 'dora');
  await toCity(dora);
  await dora.open('FarmView');
  await dora.settle();
  await dora.tap('field/v1/boxReward');
  await sees(dora, 'ItemRewardDialog');
  expect([owned(player, TICKET), dora.errors, lina.errors]).toEqual([8, [], []]);
});
