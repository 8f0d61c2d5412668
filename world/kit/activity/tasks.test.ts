import { expect, it, vi } from 'vitest';
import { buildingRef } from '#features/business/building/tables';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { DAY } from '../../Clock';
import { setUpPlayer } from '../../testing/setUpPlayer';
import { ownedCount } from '../goods';
import { addPartner, talentOf } from '../partners';
import { recordAction } from '../recordAction';
import { loadRows } from '../tables';

const [HIRE, BUILD, TRAIN] = [101, 102, 104];
const PARTNER = 101;

const game = setUpPlayer();

it.each([
  [15, []],
  [30, [HIRE, BUILD, TRAIN]],
])('completes tasks with unreachable goals at the maximum level only: level %i', async (level, done) => {
  const { client, player } = game;
  await client.send(CmdCode.BuildingInfoList, {});
  const full = { level, workers: 5 * (level + 1) };
  const shops = Object.fromEntries(loadRows(buildingRef).map(({ refId }) => [refId, full]));
  Object.assign(player.record.features.street!, { shops });
  player.record.level = level;
  addPartner(player, PARTNER);
  talentOf(player, PARTNER)!.level = 10 * level;
  const { tasks } = await client.send(CmdCode.SevenDayActivityInfo, {});
  expect(tasks.flatMap(({ taskRefId, state }) => (state === TaskState.Achieved ? taskRefId : []))).toEqual(done);
});

it('delivers unclaimed task rewards of the previous day', async () => {
  const [LOTTERY_BEGINS, RING] = [40, 207012];
  const { client, clock, player, world } = game;
  world.store.data.openTime -= (LOTTERY_BEGINS - 1) * DAY;
  await client.send(CmdCode.LimitLotteryInfo, {});
  recordAction(player, 'wish');
  recordAction(player, 'event', 3);
  const owed = vi.fn();
  world.events.on('owed', (_, title, goods) => owed(title, goods));
  clock.leap(2 * DAY);
  await client.send(CmdCode.LimitLotteryInfo, {});
  expect(ownedCount(player, RING)).toBe(1);
  expect(owed.mock.calls).toContainEqual(['星河夜愿', [{ id: 200067, count: 5 }]]);
});
