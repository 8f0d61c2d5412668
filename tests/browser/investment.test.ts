import { afterAll, beforeAll, expect, it } from 'vitest';
import { projectsInState } from '#features/trade/investment/world/projects';
import { eState } from '#framework/enums/investment';
import { MINUTE } from '#world/Clock';
import { MONEY } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { setStartLevel, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

const { capitalInjection, endOfProject, listing } = eState;

let world: World;
let vera: TestPlayer;
let player: Player;
beforeAll(async () => {
  world = await startTestWorld({ resources });
  setStartLevel(world, 22);
  world.events.on('created', ({ record }) => {
    record.items[MONEY] = 10_000_000_000;
  });
  vera = await openGamePage({ address: world.url });
  await vera.enters('vera');
  player = [...world.online()][0]!;
});
afterAll(async () => {
  await vera?.close();
  await world?.close();
});

it('completes an investment project with a bot and claims the reward', async () => {
  await vera.taps('btnMainCity');
  await vera.settle();
  // Scroll the map: icons at the right edge cover the building.
  await vera.scroll('mainPanel', -250, 0);
  await vera.taps('boxInvestment', 'view1/btn');
  await vera.sees('InvestmentStepMainMediator');
  const [project] = projectsInState(player, capitalInjection);
  while (project!.paid < project!.payments) {
    await vera.taps('btnInvest');
    // Wait for the button to update: it disappears after the last payment.
    await vera.settle();
  }
  await vera.sees('CompleteDialog');
  await vera.taps('btnUnion', 'btnFullService');
  await expect.poll(() => project!.street, { timeout: 30_000 }).toBeGreaterThan(0);
  await vera.closeView('CombineDialog');
  world.clock.leap(5 * MINUTE);
  await expect.poll(() => project!.state, { timeout: 90_000 }).toBe(listing);
  await vera.taps('tab/1', 'listInvestmentProject/0/btnReward');
  await vera.sees('SuccessDialog');
  await vera.closeView('SuccessDialog');
});

it('makes all payments for an investment project automatically', async () => {
  await vera.taps('tab/0', 'view1/btn');
  await vera.sees('InvestmentStepMainMediator');
  const [project] = projectsInState(player, capitalInjection);
  await vera.taps('boxAuto');
  await vera.sees('CompleteDialog');
  expect([project!.state, vera.errors]).toEqual([endOfProject, []]);
});
