import { afterAll, beforeAll, expect, it } from 'vitest';
import { holdingsOf, marketsOf, STALL_COIN } from '#features/trade/stall/world/stalls/holdings';
import { Clock, HOUR } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { recalculatePower, talentsOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { startWorld, type World } from '#world/world';
import { returnToCity } from '../driver/returnToCity';
import { skipFight } from './skipFight';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

const STRENGTH = 100065;
/** Noon on a Tuesday. The clock stands still, except when a test moves it. */
const NOON = Date.UTC(2026, 5, 2, 4);

let world: World;
let dora: TestPlayer;
let lina: TestPlayer;

beforeAll(async () => {
  world = await startWorld({ port: 0, resources, clock: new Clock(() => NOON) });
  setStartLevel(world, 21);
  // Make each new player stronger than the one before, so that Lina defeats Dora.
  let star = 0;
  world.events.on('created', (player) => {
    for (const talent of talentsOf(player)) Object.assign(talent, { level: 240, star, starRefId: 5 * star });
    star += 8;
    recalculatePower(player);
    Object.assign(player.record, { vipLevel: 4 });
    player.record.items[STRENGTH] = 5;
  });
  dora = await openGamePage({ address: world.url });
  await dora.enters('dora');
  lina = await openGamePage({ address: world.url });
  await lina.enters('lina');
  for (const market of marketsOf(world.played[0]!)) market.holdings = [];
});
afterAll(async () => {
  await dora?.close();
  await lina?.close();
  await world?.close();
});

async function toStreet(game: TestPlayer): Promise<void> {
  await returnToCity(game);
  await game.open('StallArenaView');
  await game.settle();
  // Close the report of what happened at the player's stalls, if it has opened.
  if ((await game.views()).includes('StallTipsView')) await game.closeView('StallTipsView');
  await game.goes(['v1', 'StallStreetView']);
}

async function win(game: TestPlayer): Promise<void> {
  await game.taps('btnOnceBattle', 'btnStart');
  await skipFight(game, 'FightWinView');
  await game.goes(['btnOK', 'StallStreetView']);
}

it("updates the owner's view when another player takes the stall", async () => {
  const [owner, rival] = world.played;
  await toStreet(dora);
  await dora.goes(['vDesc1', 'StallDetailsView']);
  await win(dora);
  await dora.reads('vDesc1/lbName', '我的摊位');

  await toStreet(lina);
  await lina.reads('vDesc1/lbName', owner!.record.nickname);
  await lina.goes(['vDesc1', 'StallDetailsView']);
  await win(lina);
  expect([holdingsOf(owner!), holdingsOf(rival!)]).toMatchObject([[], [{ stall: 1101 }]]);
  // Check that Dora sees the new owner on the street, no more used teams, and the attack in the report.
  await dora.reads('vDesc1/lbName', rival!.record.nickname);
  await dora.reads('vState/lbNum', '0/2');
  await returnToCity(dora);
  await dora.open('StallArenaView');
  await dora.sees('StallTipsView');
  await dora.finds('list/0/lblName', rival!.record.nickname);
  await dora.goes(['list/0/btnAttack', 'StallTeamView'], ['panel/0/btnAttack', 'StallDetailsView']);
  await dora.reads('lbPlayerName', rival!.record.nickname);
});

it('pays the stall earnings that accumulated while the player was offline', async () => {
  const [owner] = world.played;
  await toStreet(dora);
  await dora.goes(['vDesc2', 'StallDetailsView']);
  await win(dora);
  world.clock.leap(5 * HOUR);
  await dora.returns();
  await toStreet(dora);
  await dora.goes(['vDesc2', 'StallDetailsView']);
  await dora.finds('lbReward', /1\.\d万|1\d{4}/);
  await dora.goes(['btnFinish', 'CommonAlertDialog'], ['btnConfirm', 'ItemRewardDialog']);
  await dora.closeView('ItemRewardDialog');
  expect(ownedCount(owner!, STALL_COIN)).toBeGreaterThanOrEqual(12_000);
  // The item costs 20,000 coins, more than the stall has earned: grant the rest.
  grant(owner!, [{ id: STALL_COIN, count: 20_000 - ownedCount(owner!, STALL_COIN) }]);
  await dora.goes(['btnShop', 'ShopExchangeView'], ['listFixed/0/btnExchange', 'ShopConfirmBuySingleView']);
  await dora.taps('ShopConfirmBuySingleView/btnOK');
  await dora.reads('listFixed/0/labLimits', '1/2');
  expect(ownedCount(owner!, STALL_COIN)).toBe(0);
  expect([dora.errors, lina.errors]).toEqual([[], []]);
});
