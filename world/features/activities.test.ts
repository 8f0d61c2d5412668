import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DAY } from '../Clock';
import { newPlayer } from '../testing/newPlayer';

const game = newPlayer();

const inChina = (time: unknown): string =>
  new Date(Number(time)).toLocaleString('en-GB', {
    timeZone: 'Asia/Shanghai',
    weekday: 'short',
    hour: '2-digit',
    minute: '2-digit',
  });

it('begins the first contest at midnight after a world opened, plays until Sunday and pays until Monday', async () => {
  expect(inChina(game.world.store.data.openTime)).toBe('Mon 12:00');
  game.clock.leap(DAY);
  const { dynamicActivityInfo } = await game.client.send(CmdCode.GetDynamicActivityInfo, {});
  const contest = dynamicActivityInfo.find(({ activityType }) => activityType === CmdEnumActivityType.RankActivity)!;
  const { startTime, endTime, awardStartTime, awardEndTime, closeTime } = contest;
  expect([startTime, endTime, awardStartTime, awardEndTime, closeTime].map(inChina)).toEqual([
    'Tue 00:00',
    'Sun 00:00',
    'Sun 00:00',
    'Mon 00:00',
    'Mon 00:00',
  ]);
});
