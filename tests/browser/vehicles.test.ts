import { afterAll, beforeAll, expect, it } from 'vitest';
import { launchChromium } from '../../tools/browser/chromium';
import { clientFiles } from '../../tools/lib/client';
import { carriedBy } from '../../world/kit/companions';
import { grant } from '../../world/kit/goods';
import { powerOf } from '../../world/kit/partners';
import { beginAt } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';
import { toCity } from '../driver/toCity';

const PLAYER = 'vera';
const [LI, HEIR] = [101, 102];
const [IRON, PART] = [200009, 200010];

let world: World;
let game: BrowserDriver;
beforeAll(async () => {
  // Of her own: she needs more than anybody begins with.
  world = await startWorld({ port: 0, resources: await clientFiles() });
  beginAt(world, 18);
  const page = await (await launchChromium()).newPage({ viewport: { width: 188, height: 334 }, hasTouch: true });
  game = await BrowserDriver.on(page, world.url);
});
afterAll(async () => {
  await game?.close();
  await world?.close();
});

async function tap(...controls: string[]): Promise<void> {
  for (const control of controls) {
    await game.place(control);
    await game.settle();
    await game.tap(control);
  }
}

const reads = (control: string, text: RegExp): Promise<void> =>
  expect.poll(() => game.text(control), { timeout: 30_000 }).toMatch(text);

it('lets a partner ride, raises and refits her carriage, and hands it on', async () => {
  await enter(game, PLAYER);
  await toCity(game);
  const [player] = world.online();
  grant(player!, [
    { id: IRON, count: 400 },
    { id: PART, count: 10 },
  ]);
  const before = powerOf(player!, LI);
  await game.open('TalentBattleInfoDialog', [LI]);
  await tap('boxVehicle', 'list/0/btnEquip', 'boxVehicle');
  await reads('VehicleDetailView/lbPower', /^180$/);
  await tap('checkHundred', 'btnEnhance');
  await reads('VehicleDetailView/lbPower', /^1260$/);

  await tap('btnRefit', 'btnRefinement', 'btnconfirm');
  const powerNow = async () => Number(await game.text('VehicleRefitView/lbPower'));
  await expect.poll(powerNow, { timeout: 30_000 }).toBeGreaterThan(1260);
  expect(powerOf(player!, LI)).toBeGreaterThan(before + 1260);

  await toCity(game);
  await game.open('TalentBattleInfoDialog', [HEIR]);
  await tap('boxVehicle', 'boxAll');
  await tap('list/2/btnEquip', 'btnConfirm');
  await expect.poll(() => carriedBy(player!, HEIR)?.level, { timeout: 30_000 }).toBe(60);
  expect([carriedBy(player!, LI), powerOf(player!, LI)]).toEqual([undefined, before]);

  await game.page.reload();
  await game.page.waitForFunction(() => window.driver);
  await comeBack(game, PLAYER);
  await toCity(game);
  await game.open('TalentBattleInfoDialog', [HEIR]);
  await tap('boxVehicle');
  await reads('VehicleDetailView/txtLevel', /^Lv.60$/);
  expect(game.errors).toEqual([]);
});
