import { afterEach, beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { Clock } from '../Clock';
import { grant, MONEY, owned } from '../kit/goods';
import { happened } from '../kit/happened';
import type { Player } from '../Player';
import { Client } from '../testing/Client';
import { startWorld, type World } from '../world';

const { dailyType } = CmdTaskType;
const DAILY_POINTS = 100010;

let world: World;
let client: Client;
let player: Player;

beforeEach(async () => {
  world = await startWorld({ port: 0, clock: new Clock(() => Date.UTC(2026, 5, 1, 4)) });
  client = await Client.login(world, 'a');
  player = world.players.get((await client.register()).player!.playerId)!;
});
afterEach(() => world.close());

it('pays once for all that is done, and for the boxes that its points open', async () => {
  happened(player, 'hire', 3);
  const before = owned(player, MONEY);
  const first = await client.send(CmdCode.TaskOnceReward, { type: dailyType });
  // Logging in and hiring bring 25 points: enough for the box at 20.
  expect([first.taskRefId, first.activeRewardInfo?.activeRewardRefId]).toEqual([[20101, 20102], [1]]);
  expect(owned(player, MONEY) - before).toBe(1000 + 2000 + 2000);
  expect(first.reward.map(({ itemRefId, count }) => [itemRefId, Number(count)])).toEqual([
    [DAILY_POINTS, 25],
    [MONEY, 5000],
  ]);
  const second = await client.send(CmdCode.TaskOnceReward, { type: dailyType });
  expect([second.taskRefId, second.reward]).toEqual([[], []]);
});

it('opens a box neither early, nor twice, nor for another kind of task', async () => {
  const open = (type: CmdTaskType, activeRewardRefId: number) =>
    client.send(CmdCode.TaskActiveReward, { type, activeRewardRefId });
  await expect(open(dailyType, 1)).rejects.toBeDefined();
  grant(player, [{ id: DAILY_POINTS, count: 20 }]);
  await expect(open(CmdTaskType.achievementType, 1)).rejects.toBeDefined();
  expect((await open(dailyType, 1)).activeRewardInfo?.activeRewardRefId).toEqual([1]);
  await expect(open(dailyType, 1)).rejects.toBeDefined();
});
