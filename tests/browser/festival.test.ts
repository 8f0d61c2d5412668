import { afterAll, beforeAll, expect, it } from 'vitest';
import { Clock, DAY, HOUR } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { setStartLevel } from '#world/testing/past';
import { startWorld, type World } from '#world/world';
import { logInAgain } from '../driver/enter';
import { returnToCity } from '../driver/returnToCity';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

const [TICKET, PACKET] = [200050, 212512];
const NOON = Date.UTC(2026, 5, 2, 4);

let world: World;
let dora: TestPlayer;
let lina: TestPlayer;
let player: Player;

beforeAll(async () => {
  // The clock stands still, so that no bot opens the red packet first.
  world = await startWorld({ port: 0, resources, clock: new Clock(() => NOON) });
  // Start on day 27: from day 29, the spring festival's mini-game "red packet rain" would interrupt the test.
  world.store.data.openTime = NOON - 26 * DAY;
  setStartLevel(world, 30);
  dora = await openGamePage({ address: world.url });
  await dora.enters('dora');
  player = [...world.online()][0]!;
  lina = await openGamePage({ address: world.url });
  await lina.enters('lina');
});
afterAll(async () => {
  await dora?.close();
  await lina?.close();
  await world?.close();
});

it('splits a red packet between players who open it from a dialog and the chat', async () => {
  grant(player, [{ id: PACKET, count: 1 }]);
  await dora.sees('RedpacketSendDialog');
  await dora.taps('btnSend');
  // The red packet's dialog opens for both players. Lina closes it and opens the red packet from the chat.
  await lina.sees('RedpacketReceiveDialog');
  await lina.closeView('RedpacketReceiveDialog');
  await lina.taps('boxChatPreview');
  await expect.poll(() => lina.text('listChat')).toContain('快来抢');
  await lina.taps('listChat/html');
  await lina.sees('RedpacketReceiveDialog');
  await lina.taps('btnOpen');
  await lina.sees('RedpacketGrabInfoDialog');
  await lina.reads('lbRemain', '1/6');

  await dora.sees('RedpacketReceiveDialog');
  const before = ownedCount(player, DIAMONDS);
  await dora.taps('btnOpen');
  await dora.sees('RedpacketGrabInfoDialog');
  await dora.reads('lbRemain', '2/6');
  // `lbCountInfo` shows the diamonds that all players have taken so far. The increase is Dora's share.
  const [first, both] = [await lina.text('lbCountInfo'), await dora.text('lbCountInfo')].map(Number.parseFloat);
  expect(await dora.text('listInfo')).toContain(await lina.text('listInfo/0/lbName'));
  expect(ownedCount(player, DIAMONDS) - before).toBe(both! - first!);
  await returnToCity(dora);
});

it('harvests a farm plot that ripened while the player was offline', async () => {
  await dora.open('FarmView');
  await dora.taps('field/v1');
  await dora.taps('listItem/1');
  await dora.reads('field/v1/lbSeedName', '茶苗');
  await dora.page.goto('about:blank');
  await expect.poll(() => player.isOnline).toBe(false);
  world.clock.leap(HOUR);
  await dora.page.goBack();
  await dora.page.waitForFunction(() => window.driver);
  await logInAgain(dora, 'dora');
  await returnToCity(dora);
  await dora.open('FarmView');
  await dora.settle();
  await dora.taps('field/v1/boxReward');
  await dora.sees('ItemRewardDialog');
  expect([ownedCount(player, TICKET), dora.errors, lina.errors]).toEqual([8, [], []]);
});
