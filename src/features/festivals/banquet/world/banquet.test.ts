import { expect, it } from 'vitest';
import { rankActivityRef } from '#features/contests/rankContest/tables';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { activityFiles, roundId, rowsIn } from '#world/kit/activity/files';
import type { Round } from '#world/kit/activity/parts';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const [EARNINGS, POWER] = [43, 50];

it('allows asking a contest winner for advice again after the next contest', async () => {
  const { client, clock } = game;
  const ask = () => client.send(CmdCode.DynamicBanquetTakeReward, { index: 1 });
  clock.leap(EARNINGS * DAY);
  await ask();
  await expect(ask()).rejects.toBeDefined();
  clock.leap((POWER - EARNINGS) * DAY);
  expect((await client.send(CmdCode.DynamicBanquetInfo, {})).index).toBe(0);
  await ask();
});

it.each([...activityFiles].filter(([, { type }]) => type === 'RankActivity'))(
  'gives the winner of a contest the honorary title that its rewards promise: %s',
  async (name, file) => {
    const { client, player, world } = game;
    const round = { activityId: roundId(name, 0), player, file } as Round;
    world.events.emit('ranked', round, [{ id: player.id, score: 1 }]);
    const { info } = await client.send(CmdCode.DynamicBanquetInfo, {});
    const shown = rowsIn(file, rankActivityRef).at(-1)!.rankActivitytitleRefId;
    expect(info.map(({ index }) => index)).toEqual(shown ? [shown] : []);
  },
);
