import { afterAll, beforeAll, expect, it } from 'vitest';
import { Clock, HOUR } from '../../world/Clock';
import { grant, owned } from '../../world/kit/goods';
import { recount, talentsOf } from '../../world/kit/partners';
import { COIN, holdingsOf, markets } from '../../world/kit/stalls/holdings';
import { beginAt } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import type { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';
import { toCity } from '../driver/toCity';
import { openBrowser, resources, SMALL, visit } from './visit';

const STRENGTH = 100065;
/** A Tuesday at noon. Time stands still but when a test moves it. */
const NOON = Date.UTC(2026, 5, 2, 4);

let world: World;
let dora: BrowserDriver;
let lina: BrowserDriver;

beforeAll(async () => {
  world = await startWorld({ port: 0, resources, clock: new Clock(() => NOON) });
  beginAt(world, 21);
  // Whoever comes later is stronger.
  let star = 0;
  world.events.on('created', (player) => {
    for (const talent of talentsOf(player)) Object.assign(talent, { level: 240, star, starRefId: 5 * star });
    star += 8;
    recount(player);
    Object.assign(player.record, { vipLevel: 4 });
    player.record.items[STRENGTH] = 5;
  });
  const browser = await openBrowser();
  dora = await visit(await browser.newPage(SMALL), { address: world.url });
  await enter(dora, 'dora');
  lina = await visit(await browser.newPage(SMALL), { address: world.url });
  await enter(lina, 'lina');
  for (const game of [dora, lina]) await toCity(game);
  for (const market of markets(world.played[0]!)) market.holdings = [];
});
afterAll(async () => {
  await dora?.close();
  await lina?.close();
  await world?.close();
});

const top = async (game: BrowserDriver): Promise<string | undefined> => (await game.views()).at(-1);
const sees = (game: BrowserDriver, view: string) => expect.poll(() => top(game), { timeout: 20_000 }).toBe(view);
const reads = (game: BrowserDriver, control: string, text: string | RegExp) =>
  expect.poll(() => game.text(control), { timeout: 20_000 }).toMatch(text);

/** Each tap leads on to a view. */
async function go(game: BrowserDriver, ...steps: readonly (readonly [control: string, view: string])[]): Promise<void> {
  for (const [control, view] of steps) {
    await game.tap(control);
    await sees(game, view);
    await game.settle();
  }
}

async function toStreet(game: BrowserDriver): Promise<void> {
  await toCity(game);
  await game.open('StallArenaView');
  await game.settle();
  // What happened meanwhile.
  if ((await game.views()).includes('StallTipsView')) await game.closeView('StallTipsView');
  await go(game, ['v1', 'StallStreetView']);
}

async function win(game: BrowserDriver): Promise<void> {
  await game.tap('btnOnceBattle');
  await go(game, ['btnStart', 'FightView']);
  // A skill may just lie over the button.
  const skipped = async (): Promise<string | undefined> => {
    if ((await top(game)) === 'FightView') await game.tap('skipBtn');
    await game.settle();
    return top(game);
  };
  await expect.poll(skipped, { timeout: 60_000 }).toBe('FightWinView');
  await go(game, ['btnOK', 'StallStreetView']);
}

it('one player takes the stall of another, who sees it at once and strikes back', async () => {
  const [owner, rival] = world.played;
  await toStreet(dora);
  await go(dora, ['vDesc1', 'StallDetailsView']);
  await win(dora);
  await reads(dora, 'vDesc1/lbName', '我的摊位');

  await toStreet(lina);
  await reads(lina, 'vDesc1/lbName', owner!.record.nickname);
  await go(lina, ['vDesc1', 'StallDetailsView']);
  await win(lina);
  expect([holdingsOf(owner!), holdingsOf(rival!)]).toMatchObject([[], [{ stall: 1101 }]]);
  // Her street, her teams, what she is told, and the way to whoever did it.
  await reads(dora, 'vDesc1/lbName', rival!.record.nickname);
  await reads(dora, 'vState/lbNum', '0/2');
  await toCity(dora);
  await dora.open('StallArenaView');
  await sees(dora, 'StallTipsView');
  await reads(dora, 'list/0/lblName', rival!.record.nickname);
  await go(dora, ['list/0/btnAttack', 'StallTeamView'], ['panel/0/btnAttack', 'StallDetailsView']);
  await reads(dora, 'lbPlayerName', rival!.record.nickname);
});

it('finds her jar fuller when she comes back, and spends what it held', async () => {
  const [owner] = world.played;
  await toStreet(dora);
  await go(dora, ['vDesc2', 'StallDetailsView']);
  await win(dora);
  world.clock.leap(5 * HOUR);
  await dora.page.reload();
  await dora.page.waitForFunction(() => window.driver);
  await comeBack(dora, 'dora');
  await toCity(dora);
  await toStreet(dora);
  await go(dora, ['vDesc2', 'StallDetailsView']);
  await reads(dora, 'lbReward', /1\.\d万|1\d{4}/);
  await go(dora, ['btnFinish', 'CommonAlertDialog'], ['btnConfirm', 'ItemRewardDialog']);
  await dora.closeView('ItemRewardDialog');
  expect(owned(owner!, COIN)).toBeGreaterThanOrEqual(12_000);
  // A card costs as much as a whole evening.
  grant(owner!, [{ id: COIN, count: 20_000 - owned(owner!, COIN) }]);
  await go(dora, ['btnShop', 'ShopExchangeView'], ['listFixed/0/btnExchange', 'ShopConfirmBuySingleView']);
  await dora.tap('ShopConfirmBuySingleView/btnOK');
  await reads(dora, 'listFixed/0/labLimits', '1/2');
  expect(owned(owner!, COIN)).toBe(0);
  expect([dora.errors, lina.errors]).toEqual([[], []]);
});
