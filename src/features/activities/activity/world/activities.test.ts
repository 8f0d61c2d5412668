import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, onTestFinished } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { DAY, MINUTE } from '#world/Clock';
import { files } from '#world/kit/activity/files';
import { calendar } from '#world/kit/calendar';
import { grant } from '#world/kit/goods';
import { Client } from '#world/testing/Client';
import { newPlayer } from '#world/testing/newPlayer';
import { startWorld } from '#world/world';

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

it('goes on where she was when an activity was withdrawn and comes back', async () => {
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

it('lights the badge of an activity that comes in the middle of a day', async () => {
  const { clock, client } = game;
  const { lines } = calendar;
  calendar.lines = lines.filter(({ activity }) => activity !== 'questionnaire');
  await client.send(CmdCode.GetDynamicActivityInfo, {});
  calendar.lines = lines;
  const told = client.next(CmdCode.RedPointChangeBc);
  clock.leap(MINUTE);
  expect((await told).infos).toContainEqual(expect.objectContaining({ type: CmdRedPointType.QuestionRed, show: true }));
});

it('tells who kept her place over a restart what operators changed meanwhile', async () => {
  const { clock } = game;
  const dataDir = mkdtempSync(join(tmpdir(), 'world-'));
  const open = () => startWorld({ port: 0, dataDir, clock });
  const [{ lines }, file] = [calendar, files.get('firstCharge')!];
  let world = await open();
  onTestFinished(async () => {
    calendar.lines = lines;
    files.set('firstCharge', file);
    await world.close();
    rmSync(dataDir, { recursive: true });
  });
  const before = await Client.login(world, 'a');
  const { player, sessionId } = await before.register();
  const { dynamicActivityInfo: known } = await before.send(CmdCode.GetDynamicActivityInfo, {});
  await world.close();

  files.set('firstCharge', { ...file, info: { ...file.info, activityName: '开张大吉' } });
  calendar.lines = lines.filter(({ activity }) => activity !== 'questionnaire');
  world = await open();
  const client = await Client.login(world, 'b');
  const session = { severIndex: 128, playerId: player!.playerId, sessionId: sessionId! };
  await client.send(CmdCode.PlayerReconnect, { ...session, clientVO: before.clientVO });
  const changed = client.next(CmdCode.DynamicActivityAddOrUpdate);
  const gone = client.next(CmdCode.DynamicActivityDelete);
  clock.leap(MINUTE);
  expect((await changed).dynamicActivityInfo!.activityName).toBe('开张大吉');
  const { activityId } = await gone;
  expect(known.find((one) => one.activityId === activityId)!.activityType).toBe(CmdEnumActivityType.Question);
});
