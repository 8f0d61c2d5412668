import { afterAll, beforeAll, expect, it } from 'vitest';
import { eState } from '#framework/enums/investment';
import { launchChromium } from '../../tools/browser/chromium';
import { clientFiles } from '../../tools/lib/client';
import { MINUTE } from '../../world/Clock';
import { MONEY } from '../../world/kit/goods';
import { projectsIn } from '../../world/kit/projects';
import type { Player } from '../../world/Player';
import { beginAt, beginAtNoon } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import { BrowserDriver } from '../driver/browser';
import { enter } from '../driver/enter';
import { toCity } from '../driver/toCity';

const { capitalInjection, endOfProject, listing } = eState;

let world: World;
let game: BrowserDriver;
let player: Player;
beforeAll(async () => {
  world = await startWorld({ port: 0, resources: await clientFiles() });
  beginAtNoon(world);
  beginAt(world, 22);
  world.events.on('created', ({ record }) => {
    record.items[MONEY] = 10_000_000_000;
  });
  const page = await (await launchChromium()).newPage({ viewport: { width: 188, height: 334 }, hasTouch: true });
  game = await BrowserDriver.on(page, world.url);
  await enter(game, 'vera');
  await toCity(game);
  player = [...world.online()][0]!;
});
afterAll(async () => {
  await game?.close();
  await world?.close();
});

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

it('pays for a project, publishes it, and is paid when a neighbour has come', async () => {
  await tap('btnMainCity');
  await game.settle();
  // The house stands to the right, where icons cover the map.
  await game.scroll('mainPanel', -250, 0);
  await tap('boxInvestment', 'view1/btn');
  await sees('InvestmentStepMainMediator');
  const [project] = projectsIn(player, capitalInjection);
  while (project!.paid < project!.payments) await tap('btnInvest');
  await sees('CompleteDialog');
  await tap('btnUnion', 'btnFullService');
  await expect.poll(() => project!.street, { timeout: 30_000 }).toBeGreaterThan(0);
  await game.closeView('CombineDialog');
  world.clock.leap(5 * MINUTE);
  await expect.poll(() => project!.state, { timeout: 90_000 }).toBe(listing);
  await tap('tab/1', 'listInvestmentProject/0/btnReward');
  await sees('SuccessDialog');
  await game.closeView('SuccessDialog');
});

it('lets the next one be paid for by itself', async () => {
  await tap('tab/0', 'view1/btn');
  await sees('InvestmentStepMainMediator');
  const [project] = projectsIn(player, capitalInjection);
  await tap('boxAuto');
  await sees('CompleteDialog');
  expect([project!.state, game.errors]).toEqual([endOfProject, []]);
});
