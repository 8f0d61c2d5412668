import { beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { MINUTE } from '#world/Clock';
import { REFUSAL_CODE } from '#world/handlers';
import { MONEY, ownedCount } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const BRICKS = 200002;

const game = setUpPlayer();
beforeEach(async () => {
  await game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
});

/** Waits for the next update of a player attribute. */
async function toldOf(key: string) {
  for (;;) {
    const { attr } = await game.client.next(CmdCode.PlayerBc);
    const found = attr.find((one) => one.key === key);
    if (found) return found;
  }
}

const visitors = async () => (await game.client.send(CmdCode.BuildingRandomEventInfo, {})).info;

it("sells the special offer of a shop's visitor only once", async () => {
  expect(await visitors()).toEqual([]);
  // Clients count whole seconds, so they may request visitors up to a second early.
  game.clock.advance(1.5 * MINUTE - 900);
  const told = toldOf('nextRandomTime');
  const [visitor] = await visitors();
  expect(visitor).toMatchObject({ buildingRefId: 1, eventRefId: 401 });
  expect((await told)?.int64Value).toBe(game.clock.now() + 3 * MINUTE);

  const buy = () => game.client.send(CmdCode.BuildingRandomEventComplete, { buildingRefId: 1, eventRefId: 401 });
  game.player.record.items[MONEY] = 0;
  await expect(buy()).rejects.toMatchObject({ result: REFUSAL_CODE.notEnough });
  game.player.record.items[MONEY] = 1_000_000;
  const { reward } = await buy();
  expect(reward).toMatchObject([{ itemRefId: BRICKS }]);
  expect(ownedCount(game.player, BRICKS)).toBe(Number(reward[0]!.count));
  expect(ownedCount(game.player, MONEY)).toBeLessThan(1_000_000);
  await expect(buy()).rejects.toBeDefined();
  expect(await visitors()).toEqual([]);
});

it('removes visitors with special offers after ten minutes', async () => {
  game.clock.advance(2 * MINUTE);
  const [first] = await visitors();
  game.clock.advance(10 * MINUTE);
  expect(await visitors()).not.toContainEqual(first);
});
