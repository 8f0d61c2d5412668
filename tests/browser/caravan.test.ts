import { afterAll, beforeAll, expect, it } from 'vitest';
import { caravanOf, ENERGY, MONEY, SILK_COIN } from '#features/trade/silkRoad/world/caravan/caravan';
import { roadEventVOs } from '#features/trade/silkRoad/world/caravan/events';
import { CmdCode } from '#protocol/codes';
import { grant, ownedCount } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { advanceToMondayNoon, setStartLevel, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

const TEA = 2;
const DICE = 7;

let world: World;
let safa: TestPlayer;
beforeAll(async () => {
  world = await startTestWorld({ resources });
  advanceToMondayNoon(world, 21);
  setStartLevel(world, 24);
  safa = await openGamePage({ address: world.url });
});
afterAll(async () => {
  await safa?.close();
  await world?.close();
});

const player = (): Player => [...world.online()][0]!;
it('completes a trade, a dice event and an automatic trip of the caravan', async () => {
  await safa.enters('safa');
  await safa.open('SilkRoadMainView');
  await safa.sees('SilkRoadPunchDialog');
  await safa.closeView('SilkRoadPunchDialog');
  await safa.taps('boxCities/0');
  await safa.sees('ExchangeDialog');
  await safa.taps('listItem/2/btn', 'listItem/2/btn', 'btnStart', `boxCities/${TEA - 1}`);
  for (const _ of ['there is room', 'to the tea hills']) {
    await safa.sees('CommonAlertDialog');
    await safa.taps('btnConfirm');
  }
  await safa.sees('ExchangeDialog');
  expect(caravanOf(player())).toMatchObject({ city: TEA, items: [{ index: 1 }, { index: 2 }] });
  const before = ownedCount(player(), MONEY);
  await safa.taps('tab/1', 'btn');
  await safa.sees('ItemRewardDialog');
  expect(ownedCount(player(), MONEY)).toBeGreaterThan(before);
  await safa.closeView('ItemRewardDialog');
  await safa.closeView('ExchangeDialog');

  // Start the dice event, which otherwise comes at random.
  grant(player(), [{ id: SILK_COIN, count: 20 }]);
  caravanOf(player()).today.events = [{ eventUniqueId: 'dice', eventRefId: DICE, playerLevel: 24 }];
  player().tell(CmdCode.SilkRoadEventBc, { events: roadEventVOs(player()) });
  await safa.taps('boxEvents/0/btn', 'boxSmall', 'btnDice');
  await safa.sees('ItemRewardDialog');
  await safa.closeView('ItemRewardDialog');
  await safa.closeView('EventDiceDialog');

  await safa.taps('btnAuto', 'btnStart');
  await expect.poll(() => ownedCount(player(), ENERGY), { timeout: 60_000 }).toBeLessThan(2);
  await expect.poll(() => safa.text('SilkRoadAutoDialog/btn'), { timeout: 10_000 }).toBe('继续');
  expect(safa.errors).toEqual([]);
});
