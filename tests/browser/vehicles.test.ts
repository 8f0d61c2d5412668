import { afterAll, beforeAll, expect, it } from 'vitest';
import { vehicleOfPartner } from '#world/kit/companions';
import { grant } from '#world/kit/goods';
import { powerOf } from '#world/kit/partners';
import { setStartLevel, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { returnToCity } from '../driver/returnToCity';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

const [LI, HEIR] = [101, 102];
const [IRON, PART] = [200009, 200010];

let world: World;
let vera: TestPlayer;
beforeAll(async () => {
  // Needs a server of its own, whose players start on level 18.
  world = await startTestWorld({ resources });
  setStartLevel(world, 18);
  vera = await openGamePage({ address: world.url });
});
afterAll(async () => {
  await vera?.close();
  await world?.close();
});

it('keeps the level of a vehicle that moves to another partner', async () => {
  await vera.enters('vera');
  const [player] = world.online();
  grant(player!, [
    { id: IRON, count: 400 },
    { id: PART, count: 10 },
  ]);
  const before = powerOf(player!, LI);
  await vera.open('TalentBattleInfoDialog', [LI]);
  await vera.taps('boxVehicle', 'list/0/btnEquip', 'boxVehicle');
  await vera.reads('VehicleDetailView/lbPower', '180');
  await vera.taps('checkHundred', 'btnEnhance');
  await vera.reads('VehicleDetailView/lbPower', '1260');

  await vera.taps('btnRefit', 'btnRefinement', 'btnconfirm');
  const powerNow = async () => Number(await vera.text('VehicleRefitView/lbPower'));
  await expect.poll(powerNow, { timeout: 30_000 }).toBeGreaterThan(1260);
  expect(powerOf(player!, LI)).toBeGreaterThan(before + 1260);

  await returnToCity(vera);
  await vera.open('TalentBattleInfoDialog', [HEIR]);
  await vera.taps('boxVehicle', 'boxAll');
  await vera.taps('list/2/btnEquip', 'btnConfirm');
  await expect.poll(() => vehicleOfPartner(player!, HEIR)?.level, { timeout: 30_000 }).toBe(60);
  expect([vehicleOfPartner(player!, LI), powerOf(player!, LI)]).toEqual([undefined, before]);

  await vera.returns();
  await vera.open('TalentBattleInfoDialog', [HEIR]);
  await vera.taps('boxVehicle');
  await vera.reads('VehicleDetailView/txtLevel', 'Lv.60');
  expect(vera.errors).toEqual([]);
});
