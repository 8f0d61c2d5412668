import { afterEach, beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import { Clock } from './Clock';
import { RESULT } from './handlers';
import { grant, MONEY, owned } from './kit/goods';
import type { Player } from './Player';
import { Client } from './testing/Client';
import { startWorld, type World } from './world';

let world: World;
let clock: Clock;
let client: Client;
let player: Player;

beforeEach(async () => {
  clock = new Clock(() => Date.UTC(2026, 5, 1, 4));
  world = await startWorld({ port: 0, clock });
  client = await Client.login(world, 'a');
  player = world.players.get((await client.register()).player!.playerId)!;
});
afterEach(() => world.close());

const mainTask = async () =>
  (await client.send(CmdCode.TaskInfoList, { type: [CmdTaskType.mainType] })).taskInfo.map(
    ({ taskRefId, state, progress }) => [taskRefId, state, progress],
  );

it('buys a shop, hires, earns by the minute, and claims the task', async () => {
  expect(await mainTask()).toEqual([[1, TaskState.Accepted, 0]]);
  const before = owned(player, MONEY);
  const { industry } = await client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  expect([industry!.state, industry!.baseInfo!.level]).toEqual([2, 1]);
  expect(owned(player, MONEY)).toBe(before - 500);
  await expect(client.send(CmdCode.UnlockIndustry, { buildingRefId: 2 })).rejects.toBeDefined();

  // Three workers cost 100 + 120 + 140, and bring 60 a minute each on top of the shop's 600.
  await client.send(CmdCode.IndustryRecruitment, { buildingRefId: 1, count: 3 });
  expect(owned(player, MONEY)).toBe(before - 500 - 360);
  clock.advance(5 * 60_000);
  expect(owned(player, MONEY)).toBe(before - 500 - 360 + 5 * 780);

  expect(await mainTask()).toEqual([[1, TaskState.Achieved, 1]]);
  const { reward } = await client.send(CmdCode.TaskReward, { type: CmdTaskType.mainType, taskRefId: 1 });
  expect(reward[0]).toMatchObject({ itemRefId: MONEY });
  await expect(client.send(CmdCode.TaskReward, { type: CmdTaskType.mainType, taskRefId: 1 })).rejects.toBeDefined();
  // Who was hired before the task appeared counts.
  expect(await mainTask()).toEqual([[2, TaskState.Achieved, 3]]);
});

it('refuses what is not affordable, and takes nothing for it', async () => {
  player.record.items[MONEY] = 499;
  await expect(client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 })).rejects.toMatchObject({
    result: RESULT.notEnough,
  });
  expect(owned(player, MONEY)).toBe(499);
  for (const useCount of [0, -5, 99]) {
    await expect(client.send(CmdCode.ItemUse, { itemRefId: 200011, useCount, extParams: '' })).rejects.toBeDefined();
  }
});

it('pays for a night away, but not for ever', async () => {
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  const before = owned(player, MONEY);
  client.socket.close();
  await client.closed;
  while (player.connection) await new Promise(setImmediate);
  clock.advance(10 * 3_600_000);
  await Client.login(world, 'a', { isNew: false });
  // An apprentice earns for two hours at most.
  expect(owned(player, MONEY)).toBe(before + 120 * 600);
});

it('raises the player when she is known well enough, which opens functions', async () => {
  const told = client.next(CmdCode.LevelUpBc);
  grant(player, [{ id: 100004, count: 100 }]);
  expect(await told).toMatchObject({ oldLevel: 1, newLevel: 2 });
  const { openTime } = await client.send(CmdCode.FuncOpenList, {});
  expect(openTime.map(({ refId }) => refId)).toEqual(expect.arrayContaining([101, 5069, 104]));
  expect(openTime.map(({ refId }) => refId)).not.toContain(201);
});

it('begins the daily tasks anew at midnight', async () => {
  const login = async () => {
    const { taskInfo } = await client.send(CmdCode.TaskInfoList, { type: [CmdTaskType.dailyType] });
    return taskInfo.find(({ taskRefId }) => taskRefId === 20101)!.state;
  };
  expect(await login()).toBe(TaskState.Achieved);
  await client.send(CmdCode.TaskReward, { type: CmdTaskType.dailyType, taskRefId: 20101 });
  expect(await login()).toBe(TaskState.Finished);
  clock.advance(86_400_000);
  expect(await login()).toBe(TaskState.Achieved);
});
