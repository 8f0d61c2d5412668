import { afterAll, beforeAll, expect, it } from 'vitest';
import { DAY } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { powerOf } from '#world/kit/partners';
import type { Player } from '#world/Player';
import { advanceToMondayNoon, setStartLevel, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { returnToCity } from '../driver/returnToCity';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

const [LI, CAT, FOOD, KEY] = [101, 212073, 200115, 200124];

let world: World;
let mimi: TestPlayer;
beforeAll(async () => {
  // Start a separate game server, because this test changes the server's time.
  world = await startTestWorld({ resources });
  advanceToMondayNoon(world, 17);
  setStartLevel(world, 23);
  mimi = await openGamePage({ address: world.url });
});
afterAll(async () => {
  await mimi?.close();
  await world?.close();
});

const player = (): Player => [...world.online()][0]!;
it("raises a partner's power by upgrading the partner's pet", async () => {
  await mimi.enters('mimi');
  await mimi.open('PetLotteryView');
  await mimi.taps('btnTen', 'btnOK');
  await mimi.sees('PetLotteryResultView');
  await mimi.taps('btnBack');
  await returnToCity(mimi);

  grant(player(), [
    { id: CAT, count: 1 },
    { id: FOOD, count: 70 },
  ]);
  const before = powerOf(player(), LI);
  await mimi.open('TalentBattleInfoDialog', [LI]);
  // Equip the first pet in the list, which is the strongest. After that, `boxPet` opens the pet's details.
  await mimi.taps('boxPet', 'list/0/btnEquip', 'boxPet', 'btnUpgrade');
  await mimi.reads('lbLevel', 'Lv.1');
  expect(powerOf(player(), LI)).toBeGreaterThan(before);

  await mimi.returns();
  await mimi.open('TalentBattleInfoDialog', [LI]);
  await mimi.taps('boxPet');
  await mimi.reads('lbLevel', 'Lv.1');
});

it('pays the bonus after a whole row of cards was flipped', async () => {
  const { clock, store } = world;
  clock.leap(store.data.openTime + 23 * DAY - clock.now());
  await returnToCity(mimi);
  grant(player(), [{ id: KEY, count: 4 }]);
  await mimi.open('TalaashView');
  for (const card of [0, 1, 2, 3]) await mimi.wins(`list/${card}`);
  await mimi.wins('hList/0');
  expect(ownedCount(player(), KEY)).toBe(0);
  expect(mimi.errors).toEqual([]);
});
