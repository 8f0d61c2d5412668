import { afterAll, beforeAll, expect, it } from 'vitest';
import { CmdCode } from '../../src/protocol/codes';
import { launchChromium } from '../../tools/browser/chromium';
import { clientFiles } from '../../tools/lib/client';
import { caravanOf, ENERGY, MONEY, SILK_COIN } from '../../world/kit/caravan/caravan';
import { eventVOs } from '../../world/kit/caravan/events';
import { grant, owned } from '../../world/kit/goods';
import type { Player } from '../../world/Player';
import { beginAt, beginAtNoon } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import { BrowserDriver } from '../driver/browser';
import { enter } from '../driver/enter';
import { toCity } from '../driver/toCity';

const TEA = 2;
const DICE = 7;

let world: World;
let game: BrowserDriver;
beforeAll(async () => {
  world = await startWorld({ port: 0, resources: await clientFiles() });
  beginAtNoon(world, 21);
  beginAt(world, 24);
  const page = await (await launchChromium()).newPage({ viewport: { width: 188, height: 334 }, hasTouch: true });
  game = await BrowserDriver.on(page, world.url);
});
afterAll(async () => {
  await game?.close();
  await world?.close();
});

const player = (): Player => [...world.online()][0]!;
const sees = (view: string): Promise<void> =>
  expect.poll(async () => (await game.views()).at(-1), { timeout: 30_000 }).toBe(view);

/** One after the other, each when it stands still. */
async function tap(...controls: string[]): Promise<void> {
  for (const control of controls) {
    await game.place(control);
    await game.settle();
    await game.tap(control);
  }
}

it('buys in the town of flowers, sells in the tea hills, and trades by itself until the camels are tired', async () => {
  await enter(game, 'camel');
  await toCity(game);
  await game.open('SilkRoadMainView');
  await sees('SilkRoadPunchDialog');
  await game.closeView('SilkRoadPunchDialog');
  await tap('boxCities/0');
  await sees('ExchangeDialog');
  await tap('listItem/2/btn', 'listItem/2/btn', 'btnStart', `boxCities/${TEA - 1}`);
  for (const _ of ['there is room', 'to the tea hills']) {
    await sees('CommonAlertDialog');
    await tap('btnConfirm');
  }
  await sees('ExchangeDialog');
  expect(caravanOf(player())).toMatchObject({ city: TEA, items: [{ index: 1 }, { index: 2 }] });
  const before = owned(player(), MONEY);
  await tap('tab/1', 'btn');
  await sees('ItemRewardDialog');
  expect(owned(player(), MONEY)).toBeGreaterThan(before);
  await game.closeView('ItemRewardDialog');
  await game.closeView('ExchangeDialog');

  // Somebody by the fire has a cup and two dice.
  grant(player(), [{ id: SILK_COIN, count: 20 }]);
  caravanOf(player()).today.events = [{ eventUniqueId: 'dice', eventRefId: DICE, playerLevel: 24 }];
  player().tell(CmdCode.SilkRoadEventBc, { events: eventVOs(player()) });
  await tap('boxEvents/0/btn', 'boxSmall', 'btnDice');
  await sees('ItemRewardDialog');
  await game.closeView('ItemRewardDialog');
  await game.closeView('EventDiceDialog');

  await tap('btnAuto', 'btnStart');
  await expect.poll(() => owned(player(), ENERGY), { timeout: 60_000 }).toBeLessThan(2);
  await expect.poll(() => game.text('SilkRoadAutoDialog/btn'), { timeout: 10_000 }).toBe('继续');
  expect(game.errors).toEqual([]);
});
