import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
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
