import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { DAY, MINUTE } from '#world/Clock';
import { calendar } from '#world/kit/calendar';
import { grant } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();

const inChina = (time: unknown): string =>
  new Date(Number(time)).toLocaleString('en-GB', {
    timeZone: 'Asia/Shanghai',
    weekday: 'short',
    hour: '2-digit',
    minute: '2-digit',
  });

it('runs the first contest from Tuesday until Sunday, with rewards until Monday', async () => {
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

it("keeps the player's purchases when a withdrawn activity returns", async () => {
  const { clock, client, player } = game;
  clock.leap(DAY);
  grant(player, [{ id: 100002, count: 1000 }]);
  const bricks = { activityId: '', giftRefId: 1 };
  await client.send(CmdCode.TravelMerchantGiftBuy, bricks);
  const { lines } = calendar;
  calendar.lines = lines.map((line) => ({ ...line, off: true }));
  expect((await client.send(CmdCode.GetDynamicActivityInfo, {})).dynamicActivityInfo).toEqual([]);
  calendar.lines = lines;
  const { gifts } = await client.send(CmdCode.TravelMerchantGiftInfo, {});
  expect(gifts).toMatchObject([{ giftRefId: 1, buyCount: 1 }]);
});

it('lights the badge of an activity that starts in the middle of a day', async () => {
  const { clock, client } = game;
  const { lines } = calendar;
  calendar.lines = lines.filter(({ activity }) => activity !== 'questionnaire');
  await client.send(CmdCode.GetDynamicActivityInfo, {});
  calendar.lines = lines;
  const told = client.next(CmdCode.RedPointChangeBc);
  clock.leap(MINUTE);
  expect((await told).infos).toContainEqual(expect.objectContaining({ type: CmdRedPointType.QuestionRed, show: true }));
});
