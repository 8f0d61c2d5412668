import { expect, it } from 'vitest';
import { buildingRef } from '#features/business/building/tables';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { newPlayer } from '../../testing/newPlayer';
import { join, talentOf } from '../partners';
import { tableOf } from '../tables';

const [HIRE, BUILD, TRAIN] = [101, 102, 104];
const PARTNER = 101;

const game = newPlayer();

it.each([
  [15, []],
  [30, [HIRE, BUILD, TRAIN]],
])('asks for more workers, shops and lessons as long as there will be more: on level %i', async (level, done) => {
  const { client, player } = game;
  await client.send(CmdCode.BuildingInfoList, {});
  const full = { level, workers: 5 * (level + 1) };
  const shops = Object.fromEntries(tableOf(buildingRef).map(({ refId }) => [refId, full]));
  Object.assign(player.record.features.street!, { shops });
  player.record.level = level;
  join(player, PARTNER);
  talentOf(player, PARTNER)!.level = 10 * level;
  const { tasks } = await client.send(CmdCode.SevenDayActivityInfo, {});
  expect(tasks.flatMap(({ taskRefId, state }) => (state === TaskState.Achieved ? taskRefId : []))).toEqual(done);
});
