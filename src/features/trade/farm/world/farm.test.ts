/*
 * Tests the farm through client requests in a simulated world whose clock the tests move by hand.
 * Refused requests show up as rejected promises. `openFarm` comes before the successful farm
 * requests, since sowing, harvesting and unlocking require the feature to be open.
 */
import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { startAtLevel } from '#world/testing/past';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const [TICKET, DAISY, TEA, PEONY, FERTILIZER] = [200050, 212501, 212502, 212504, 212506];
const game = setUpPlayer();

const plant = (index: number, seedRefId: number) => game.client.send(CmdCode.FarmPlantTree, { index, seedRefId });
const harvest = (index: number, quick = false) => game.client.send(CmdCode.FarmHarvest, { index, quick });
const unlock = (index: number) => game.client.send(CmdCode.FarmUnlockIndex, { index });

/**
 * Emitting `rose` runs the farm's listener, which grants the first seeds once the level is high
 * enough.
 */
async function openFarm(level = 28): Promise<void> {
  startAtLevel(game.player, level);
  game.world.events.emit('rose', game.player);
}

it('harvests 24 tickets from three tea plants after one hour', async () => {
  const { player, clock } = game;
  // The farm isn't open yet, so even an unlocked plot can't be sown.
  await expect(plant(1, TEA)).rejects.toBeDefined();
  await openFarm();
  expect(ownedCount(player, TEA)).toBe(6);
  for (const index of [1, 2, 3]) await plant(index, TEA);
  await expect(plant(1, TEA)).rejects.toBeDefined();
  // Stops one step before the plants are ripe, to test the exact boundary.
  clock.advance(HOUR - 1);
  await expect(harvest(0, true)).rejects.toBeDefined();
  clock.advance(1);
  const { farmland, reward } = await harvest(0, true);
  expect(farmland.map(({ index, seedRefId }) => [index, seedRefId])).toEqual([1, 2, 3].map((index) => [index, 0]));
  // The three rewards are merged into one entry: 3 plants with 8 tickets each make 24.
  expect(reward).toMatchObject([{ itemRefId: TICKET, count: 24 }]);
  await expect(harvest(1)).rejects.toBeDefined();
  // Three of the six first seeds are left, so the refused second sowing of plot 1 cost nothing.
  expect([ownedCount(player, TICKET), ownedCount(player, TEA)]).toEqual([24, 3]);
});

it('shortens the growing time with fertilizer', async () => {
  const { client, player, clock } = game;
  await openFarm();
  grant(player, [
    { id: PEONY, count: 1 },
    { id: FERTILIZER, count: 5 },
  ]);
  const feed = () => client.send(CmdCode.FarmUseFood, { index: 1, foodRefId: FERTILIZER });
  // An empty plot has nothing to fertilize.
  await expect(feed()).rejects.toBeDefined();
  await plant(1, PEONY);
  for (let i = 0; i < 3; i++) await feed();
  // The clock stands still in this test, so the fourth portion brings the harvest time down to the
  // present moment and no further.
  expect(Number((await feed()).farmland!.harvestTime)).toBe(clock.now());
  // The plant is ripe now. The refusal comes before the fertilizer is taken, which leaves 5 - 4 =
  // 1.
  await expect(feed()).rejects.toBeDefined();
  expect(ownedCount(player, FERTILIZER)).toBe(1);
});

it("unlocks plots in order if the player's level or VIP level is high enough", async () => {
  const { player } = game;
  await openFarm();
  // Refused only for lack of tickets: the same request succeeds below, after the grant, at the
  // same level.
  await expect(unlock(4)).rejects.toBeDefined();
  grant(player, [{ id: TICKET, count: 500 }]);
  // Plot 4 has to come first.
  await expect(unlock(5)).rejects.toBeDefined();
  await unlock(4);
  await unlock(5);
  // The level isn't enough for plot 6, but VIP level 4 opens it without a higher player level.
  await expect(unlock(6)).rejects.toBeDefined();
  player.record.vipLevel = 4;
  await unlock(6);
  await expect(unlock(7)).rejects.toBeDefined();
  // Plots 4, 5 and 6 cost 30, 60 and 100 tickets, and the refused requests cost none.
  expect(ownedCount(player, TICKET)).toBe(500 - 30 - 60 - 100);
});

it("changes the plants on a bot's farm as time passes", async () => {
  const { client, player, clock } = game;
  await openFarm();
  const playerId = botsOf(player)[0]!.id;
  const look = async () => (await client.send(CmdCode.FarmInfo, { playerId })).farmland;
  const before = await look();
  expect(before.length).toBe(9);
  clock.advance(MINUTE);
  // A bot's harvest times stay the same within one growing cycle, so a minute later the farm looks
  // equal. After a day new cycles have begun.
  expect(await look()).toEqual(before);
  clock.advance(DAY);
  expect(await look()).not.toEqual(before);
});

it('counts harvests in the farm contest and pays its rank reward once', async () => {
  const { client, player, clock } = game;
  clock.leap(37 * DAY);
  await openFarm();
  grant(player, [{ id: DAISY, count: 90 }]);
  const { activityId } = await client.send(CmdCode.FarmActivityInfo, { activityId: '' });
  // 30 rounds on 3 plots use up all 90 seeds and make 90 harvests.
  for (let round = 0; round < 30; round++) {
    for (const index of [1, 2, 3]) await plant(index, DAISY);
    clock.advance(5 * MINUTE);
    await harvest(0, true);
  }
  const { task } = await client.send(CmdCode.FarmActivityInfo, { activityId });
  // Harvests are counted by plant, not by request. The first two tasks stop at 10 and 40 although
  // 90 plants were harvested.
  expect(task.map(({ progress }) => Number(progress))).toEqual([10, 40, 90, 0, 0, 0]);
  await client.send(CmdCode.FarmActivityTakeTaskReward, { activityId, refId: 2 });
  await expect(client.send(CmdCode.FarmActivityTakeTaskReward, { activityId, refId: 2 })).rejects.toBeDefined();
  // The rank reward is refused now, is paid after the leap of 12 days, and is refused again when
  // requested a second time.
  await expect(client.send(CmdCode.FarmActivityTakeReward, { activityId })).rejects.toBeDefined();
  clock.leap(12 * DAY);
  expect(await client.send(CmdCode.FarmActivityTakeReward, { activityId })).toMatchObject({ rankReward: true });
  await expect(client.send(CmdCode.FarmActivityTakeReward, { activityId })).rejects.toBeDefined();
});
