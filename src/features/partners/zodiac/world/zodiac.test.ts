import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { grant, ownedCount } from '#world/kit/goods';
import { powerOf, recalculatePower, talentOf } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const LI = 101;
const [SAND, CORE] = [200125, 200126];

const game = setUpPlayer();
const raise = (refId: number, pointRefId: number) =>
  game.client.send(CmdCode.ZodiacPointLevelUp, { refId, pointRefId });

it('unlocks the next zodiac sign when two constellations are complete', async () => {
  const { player } = game;
  await expect(raise(11, 1)).rejects.toBeDefined();
  grant(player, [{ id: 100004, count: 13_000 }]);
  await expect.poll(() => powerOf(player, LI)).toBeGreaterThan(0);
  talentOf(player, LI)!.level = 100;
  recalculatePower(player);
  const before = powerOf(player, LI);
  await expect(raise(11, 1)).rejects.toBeDefined();
  grant(player, [
    { id: SAND, count: 240 },
    { id: CORE, count: 18 },
  ]);
  await expect(raise(11, 2)).rejects.toBeDefined();
  expect((await raise(11, 1)).level).toBe(1);
  expect(powerOf(player, LI)).toBeGreaterThan(before);

  for (const constellation of [11, 12]) {
    await expect(raise(21, 1)).rejects.toBeDefined();
    for (const point of [1, 2, 3, 4, 5]) {
      for (let level = constellation === 11 && point === 1 ? 1 : 0; level < 5; level++)
        await raise(constellation, point);
    }
    await expect(raise(constellation, 5)).rejects.toBeDefined();
  }
  expect([ownedCount(player, SAND), ownedCount(player, CORE)]).toEqual([0, 0]);
  grant(player, [{ id: SAND, count: 2 }]);
  expect((await raise(21, 1)).level).toBe(1);
});
