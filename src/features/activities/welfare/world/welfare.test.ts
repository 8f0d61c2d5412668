import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const HOUR = DAY / 24;
const game = setUpPlayer();

it('alternates every 30 days between the two gift lists of the monthly sign-in', async () => {
  const { client, clock } = game;
  const signs: object[] = [];
  for (const days of [0, 29, 1, 30]) {
    clock.leap(days * DAY);
    signs.push(await client.send(CmdCode.MonthSignInInfo, {}));
    await client.send(CmdCode.MonthSignIn, { type: 1 });
  }
  expect(signs).toMatchObject([
    { progressRefId: 1, todayRefId: 1, currRefId: 0 },
    { progressRefId: 30, todayRefId: 2, currRefId: 1 },
    { progressRefId: 31, todayRefId: 31, currRefId: 0 },
    { progressRefId: 1, todayRefId: 1, currRefId: 0 },
  ]);
  await expect(client.send(CmdCode.MonthSignIn, { type: 1 })).rejects.toBeDefined();
});

it('gives each timed gift once a day, only during its hours', async () => {
  const { client, clock } = game;
  const take = (signForRefId: number) => client.send(CmdCode.GlobalTalentSignFor, { signForRefId });
  await expect(take(1)).rejects.toBeDefined();
  expect((await take(2)).reward).toHaveLength(1);
  await expect(take(2)).rejects.toBeDefined();
  clock.leap(DAY);
  expect((await take(2)).reward).toHaveLength(1);
  clock.leap(6 * HOUR);
  expect((await client.send(CmdCode.GlobalTalentSignForInfo, {})).signForRefIds).toEqual([2]);
  expect((await take(3)).reward).toHaveLength(1);
});

it('gives the weekend gifts from Saturday to Monday, each only on its day', async () => {
  const { client, clock } = game;
  const given: string[] = [];
  // Test worlds start on a Monday.
  for (let day = 1; day <= 8; day++) {
    for (const sort of [1, 2, 3]) {
      const answer = client.send(CmdCode.WeekendRewardTake, { sort });
      await answer.then(
        () => given.push(`${day}:${sort}`),
        () => {},
      );
    }
    clock.leap(DAY);
  }
  expect(given).toEqual(['1:3', '6:1', '7:2', '8:3']);
  expect(await client.send(CmdCode.WeekendRewardInfo, {})).toMatchObject({ round: 3, rewardId: [] });
});
