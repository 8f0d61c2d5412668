import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import { REFUSAL_CODE } from './handlers';
import { grant, MONEY, ownedCount } from './kit/goods';
import { Client } from './testing/Client';
import { setUpPlayer } from './testing/setUpPlayer';

const game = setUpPlayer();

const mainTask = async () =>
  (await game.client.send(CmdCode.TaskInfoList, { type: [CmdTaskType.mainType] })).taskInfo.map(
    ({ taskRefId, state, progress }) => [taskRefId, state, progress],
  );

it('lets a new player open a shop, hire workers and claim a task reward', async () => {
  expect(await mainTask()).toEqual([[1, TaskState.Accepted, 0]]);
  const before = ownedCount(game.player, MONEY);
  const { industry } = await game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  expect([industry!.state, industry!.baseInfo!.level]).toEqual([2, 1]);
  expect(ownedCount(game.player, MONEY)).toBe(before - 500);
  await expect(game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 2 })).rejects.toBeDefined();

  // Three workers cost 100 + 120 + 140 gold. Each earns 60 gold a minute, in addition to the 600 of the shop.
  await game.client.send(CmdCode.IndustryRecruitment, { buildingRefId: 1, count: 3 });
  expect(ownedCount(game.player, MONEY)).toBe(before - 500 - 360);
  game.clock.advance(5 * 60_000);
  expect(ownedCount(game.player, MONEY)).toBe(before - 500 - 360 + 5 * 780);

  expect(await mainTask()).toEqual([[1, TaskState.Achieved, 1]]);
  const { reward } = await game.client.send(CmdCode.TaskReward, { type: CmdTaskType.mainType, taskRefId: 1 });
  expect(reward[0]).toMatchObject({ itemRefId: MONEY });
  await expect(
    game.client.send(CmdCode.TaskReward, { type: CmdTaskType.mainType, taskRefId: 1 }),
  ).rejects.toBeDefined();
  // Workers who were hired before the task appeared count, too.
  expect(await mainTask()).toEqual([[2, TaskState.Achieved, 3]]);
});

it("refuses a purchase that the player can't afford, and deducts nothing", async () => {
  game.player.record.items[MONEY] = 499;
  await expect(game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 })).rejects.toMatchObject({
    result: REFUSAL_CODE.notEnough,
  });
  expect(ownedCount(game.player, MONEY)).toBe(499);
  for (const useCount of [0, -5, 99]) {
    await expect(
      game.client.send(CmdCode.ItemUse, { itemRefId: 200011, useCount, extParams: '' }),
    ).rejects.toBeDefined();
  }
});

it('pays a few seconds of income in advance for a purchase, but only once', async () => {
  const hire = () => game.client.send(CmdCode.IndustryRecruitment, { buildingRefId: 1, count: 1 });
  await game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  // The shop earns 10 gold a second. The first worker costs 100 gold, the second one 120.
  game.player.record.items[MONEY] = 20;
  await hire();
  expect(ownedCount(game.player, MONEY)).toBe(20);
  game.player.record.items[MONEY] = 119;
  await expect(hire()).rejects.toMatchObject({ result: REFUSAL_CODE.notEnough });
  game.clock.advance(10_000);
  await game.client.send(CmdCode.ItemList, {});
  expect(ownedCount(game.player, MONEY)).toBe(119);
});

it('limits the income of players while they are offline', async () => {
  await game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  const before = ownedCount(game.player, MONEY);
  game.client.socket.close();
  await game.client.closed;
  while (game.player.connection) await new Promise(setImmediate);
  game.clock.advance(10 * 3_600_000);
  await Client.login(game.world, 'a', { isNew: false });
  // Players of the lowest social rank get offline income for two hours at most: 600 gold a minute, and 6 % more for two
  // roses from friends.
  expect(ownedCount(game.player, MONEY)).toBe(before + 120 * 636);
});

it("unlocks game features when renown raises the player's level", async () => {
  const told = game.client.next(CmdCode.LevelUpBc);
  grant(game.player, [{ id: 100004, count: 100 }]);
  expect(await told).toMatchObject({ oldLevel: 1, newLevel: 2 });
  const { openTime } = await game.client.send(CmdCode.FuncOpenList, {});
  // Game features that are unlocked at level 2: street, shops, tasks and story. The money targets (5069) follow at
  // level 3.
  const opened = [216, 101, 104, 5069, 401].filter((id) => openTime.some(({ refId }) => refId === id));
  expect(opened).toEqual([216, 101, 104, 401]);
});

it('resets daily tasks at midnight', async () => {
  const login = async () => {
    const { taskInfo } = await game.client.send(CmdCode.TaskInfoList, { type: [CmdTaskType.dailyType] });
    return taskInfo.find(({ taskRefId }) => taskRefId === 20101)!.state;
  };
  expect(await login()).toBe(TaskState.Achieved);
  await game.client.send(CmdCode.TaskReward, { type: CmdTaskType.dailyType, taskRefId: 20101 });
  expect(await login()).toBe(TaskState.Finished);
  game.clock.advance(86_400_000);
  expect(await login()).toBe(TaskState.Achieved);
});
