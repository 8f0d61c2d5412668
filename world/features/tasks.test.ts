import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { grant, MONEY, owned } from '../kit/goods';
import { happened } from '../kit/happened';
import { newPlayer } from '../testing/newPlayer';

const { dailyType } = CmdTaskType;
const DAILY_POINTS = 100010;

const game = newPlayer();

it('pays once for all that is done, and for the boxes that its points open', async () => {
  happened(game.player, 'hire', 3);
  const before = owned(game.player, MONEY);
  const first = await game.client.send(CmdCode.TaskOnceReward, { type: dailyType });
  // Logging in and hiring bring 25 points: enough for the box at 20.
  expect([first.taskRefId, first.activeRewardInfo?.activeRewardRefId]).toEqual([[20101, 20102], [1]]);
  expect(owned(game.player, MONEY) - before).toBe(1000 + 2000 + 2000);
  expect(first.reward.map(({ itemRefId, count }) => [itemRefId, Number(count)])).toEqual([
    [DAILY_POINTS, 25],
    [MONEY, 5000],
  ]);
  const second = await game.client.send(CmdCode.TaskOnceReward, { type: dailyType });
  expect([second.taskRefId, second.reward]).toEqual([[], []]);
});

it('opens a box neither early, nor twice, nor for another kind of task', async () => {
  const open = (type: CmdTaskType, activeRewardRefId: number) =>
    game.client.send(CmdCode.TaskActiveReward, { type, activeRewardRefId });
  await expect(open(dailyType, 1)).rejects.toBeDefined();
  grant(game.player, [{ id: DAILY_POINTS, count: 20 }]);
  await expect(open(CmdTaskType.achievementType, 1)).rejects.toBeDefined();
  expect((await open(dailyType, 1)).activeRewardInfo?.activeRewardRefId).toEqual([1]);
  await expect(open(dailyType, 1)).rejects.toBeDefined();
});
