import { expect, it } from 'vitest';
import { PASS_EXP } from '#features/activities/easyPass/EasyPassRules';
import { eReceiveStatus } from '#framework/enums/views';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import { DAY } from '../../Clock';
import type { Player } from '../../Player';
import { endRecruitWeek } from '../../testing/past';
import { setUpPlayer } from '../../testing/setUpPlayer';
import { simulatePayment } from '../../testing/simulatePayment';
import { type CalendarLine, calendar } from '../calendar';
import { DIAMONDS, grant, ownedCount, resolveGoods } from '../goods';
import { addGuildMember, guildsOnServer } from '../guilds';
import { botsOf } from '../people';
import { recordAction } from '../recordAction';
import { activityFiles } from './files';
import { defineRoundState } from './memory';
import { runningRounds } from './rounds';

const game = setUpPlayer();
const [TICKET, FOR_MEN, FOR_WOMEN] = [200118, 202001, 202002];
const FAIR_TOKEN = activityFiles.get('fair')!.tokens![0]!;

const listed = async () => (await game.client.send(CmdCode.GetDynamicActivityInfo, {})).dynamicActivityInfo;

it.each<[string, (line: CalendarLine) => CalendarLine[]]>([
  ['wrong date', (line) => [{ ...line, from: 99 }]],
  ['round too short', (line) => [{ ...line, runs: 1 }]],
  ['missing entry', () => []],
])("keeps a player's progress during a temporary calendar error: %s", async (_, change) => {
  const { clock, client, player } = game;
  clock.leap(DAY);
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  await client.send(CmdCode.TravelMerchantGiftBuy, { activityId: '', giftRefId: 1 });
  clock.leap(DAY);
  const { lines } = calendar;
  try {
    calendar.lines = lines.flatMap((line) => (line.activity === 'merchant' ? change(line) : line));
    expect((await listed()).map(({ activityType }) => activityType)).not.toContain(CmdEnumActivityType.TravelMerchant);
  } finally {
    calendar.lines = lines;
  }
  const { gifts } = await client.send(CmdCode.TravelMerchantGiftInfo, {});
  expect(gifts).toMatchObject([{ giftRefId: 1, buyCount: 1 }]);
});

it('restores activity progress from old saves without start and end times', async () => {
  const { clock, client, player } = game;
  clock.leap(6 * DAY);
  const { activityId } = runningRounds(player, CmdEnumActivityType.DyCumulativeCharge)[0]!;
  const { features } = player.record;
  delete features.rounds;
  features.activities = { [activityId]: { count: 60, taken: [1] }, 1: {} };
  await listed();
  const info = await client.send(CmdCode.DyCumulativeChargeInfo, { activityId });
  expect(info).toMatchObject({ chargeVipExp: 60, chargeReward: [1] });
});

it('sells packs from an activity file that operators added for a new season', async () => {
  const { clock, client, player } = game;
  const merchant = activityFiles.get('merchant')!;
  const { lines } = calendar;
  const gift = {
    refId: 1,
    startDay: 1,
    endDay: 1,
    giftType: 2,
    cost: `1_${DIAMONDS}_1`,
    gift: '1_200002_7',
    buyLimitCount: 1,
  };
  activityFiles.set('spring', { ...merchant, id: 9999, tables: { travelMerchantGiftRef: [gift] } });
  calendar.lines = lines.map((line) => (line.activity === 'merchant' ? { ...line, activity: 'spring' } : line));
  try {
    clock.leap(DAY);
    grant(player, [{ id: DIAMONDS, count: 1 }]);
    const { reward } = await client.send(CmdCode.TravelMerchantGiftBuy, { activityId: '', giftRefId: 1 });
    expect(reward).toMatchObject([{ itemRefId: 200002, count: 7 }]);
  } finally {
    calendar.lines = lines;
    activityFiles.delete('spring');
  }
});

it('mails unclaimed rewards of a season pass when the round closes', async () => {
  const { clock, client, player } = game;
  const { info, tables, tokens = [] } = activityFiles.get('pass')!;
  const [{ productId }] = tables.easyPassTypeRef as [{ productId: number }];
  simulatePayment(player, productId, CmdPayType.dynamicEasyPassAdvanced);
  grant(player, [{ id: PASS_EXP, count: 1000 }]);
  clock.leap(14 * DAY);
  const { email } = await client.send(CmdCode.EmailList, {});
  const letter = email.find(({ title }) => title === info.title);
  const sent = resolveGoods(letter?.attachment ?? '');
  expect(sent.length).toBeGreaterThan(3);
  expect(sent.filter(({ id }) => tokens.includes(id))).toEqual([]);
});

it('mails unclaimed rewards of a day while the activity continues', async () => {
  const { clock, client, player } = game;
  const { info, tables } = activityFiles.get('dailyCharge')!;
  const [{ reward, target }] = tables.dailyRechargeGiftRef as [{ reward: string; target: number }];
  clock.leap(6 * DAY);
  recordAction(player, 'charge', target);
  clock.leap(DAY);
  expect((await client.send(CmdCode.DailyRechargeInfo, {})).rechargeInfo).toMatchObject({ count: 0 });
  const { email } = await client.send(CmdCode.EmailList, {});
  const letter = email.find(({ title }) => title === info.title);
  expect(resolveGoods(letter?.attachment ?? '')).toEqual(resolveGoods(reward));
  expect(letter!.content).not.toContain('活动结束');
});

it('mails unclaimed rewards of tasks that unlock one after another', async () => {
  const { clock, client, player } = game;
  endRecruitWeek(player);
  clock.leap(9 * DAY);
  recordAction(player, 'recruit', 60);
  clock.leap(7 * DAY);
  const { email } = await client.send(CmdCode.EmailList, {});
  const letter = email.find(({ title }) => title === activityFiles.get('talentTask')!.info.title);
  expect(resolveGoods(letter?.attachment ?? '')).toEqual([
    { id: TICKET, count: 1 + 2 + 3 + 1 + 1 },
    { id: FOR_MEN, count: 5 },
    { id: FOR_WOMEN, count: 5 },
  ]);
});

it.each([
  // Two finished goals bring 20 points. Together with the 20 points that this test grants, they open the first box.
  ['goals', 6, 20, '1_200011_7,1_200118_1,1_508119_1'],
  // The daily tasks bring 120 points, a weekly task 60, and the first login 20. The third level of the season pass
  // needs 200 points.
  ['pass', 11, 0, '1_100002_30'],
])('counts points of unclaimed tasks toward rewards mailed after the round: %s', async (name, days, points, opened) => {
  const { clock, client, player } = game;
  const { info, tokens = [] } = activityFiles.get(name)!;
  clock.leap(days * DAY);
  grant(player, [{ id: tokens[0]!, count: points }]);
  for (const what of ['login', 'hire', 'recruit', 'useItem', 'talentLevel'] as const) recordAction(player, what, 5);
  recordAction(player, 'earn', 20_000);
  recordAction(player, 'hire', 55);
  clock.leap(4 * DAY);
  const { email } = await client.send(CmdCode.EmailList, {});
  const letter = email.find(({ title }) => title === info.title);
  expect(resolveGoods(letter?.attachment ?? '')).toEqual(resolveGoods(opened));
  expect(ownedCount(player, tokens[0]!)).toBe(0);
});

it.each<[string, string, (player: Player) => unknown, number]>([
  ['reward for completed festival tasks', 'doubleSeventh', (player) => recordAction(player, 'wish'), 509154],
  ['outfit for unused lamps', 'outfitKoi', (player) => grant(player, [{ id: 207007, count: 24 }]), 501146],
  ['content of paid boxes', 'boxes', (player) => simulatePayment(player, 5), 200180],
  ['later daily gifts for the first payment', 'firstCharge', (player) => simulatePayment(player, 5), 200180],
  [
    'reached levels of a growth fund',
    'growthFund',
    (player) => {
      player.record.level = 10;
      simulatePayment(player, 12801, CmdPayType.DynamicGrowFund, '1');
    },
    DIAMONDS,
  ],
])('mails unclaimed rewards when an activity closes: %s', async (_, name, reach, item) => {
  const { clock, client, player } = game;
  const { lines } = calendar;
  calendar.lines = lines.map((line) => (line.activity === name ? { activity: name, from: 1, runs: 2 } : line));
  try {
    reach(player);
    await client.send(CmdCode.RedPointList, {});
    clock.leap(2 * DAY);
  } finally {
    calendar.lines = lines;
  }
  const { email } = await client.send(CmdCode.EmailList, {});
  const letter = email.find(({ title }) => title === activityFiles.get(name)!.info.title);
  expect(resolveGoods(letter?.attachment ?? '').map(({ id }) => id)).toContain(item);
});

it('mails free packs that the player unlocked by a payment', async () => {
  const { clock, client, player } = game;
  const { lines } = calendar;
  const harvest = activityFiles.get('harvestContest')!;
  const gift = { buyLimit: 2, vipExp: 60 };
  const farmActivityGiftRef = [
    { ...gift, giftId: 1, reward: '1_200180_1' },
    { ...gift, giftId: 2, reward: '1_200012_1', cost: `1_${DIAMONDS}_200` },
  ];
  activityFiles.set('spring', { ...harvest, id: 9999, tables: { farmActivityGiftRef } });
  calendar.lines = [{ activity: 'spring', from: 1, runs: 3 }];
  try {
    simulatePayment(player, 5);
    clock.leap(DAY);
    await client.send(CmdCode.RedPointList, {});
  } finally {
    calendar.lines = lines;
    activityFiles.delete('spring');
  }
  const { email } = await client.send(CmdCode.EmailList, {});
  expect(email.find(({ title }) => title === harvest.info.title)?.attachment).toBe('1_200180_2');
});

it('gives an activity that operators schedule again new shared data', () => {
  const { clock, player } = game;
  const { lines } = calendar;
  const toasts = defineRoundState('testToasts', () => [] as string[]);
  const toastsOn = (from: number) => {
    calendar.lines = [{ activity: 'reception', from, runs: 2 }];
    return toasts(player, runningRounds(player)[0]!);
  };
  try {
    toastsOn(1).push('first');
    clock.leap(10 * DAY);
    expect(toastsOn(11)).toEqual([]);
    toastsOn(11).push('second');
    expect(toastsOn(11)).toEqual(['second']);
  } finally {
    calendar.lines = lines;
  }
});

it('removes tokens when the last activity that uses them closes', async () => {
  const { clock, player } = game;
  const goals = activityFiles.get('goals')!;
  activityFiles.set('goals', { ...goals, tokens: [FAIR_TOKEN] });
  try {
    clock.leap(8 * DAY);
    await listed();
    grant(player, [{ id: FAIR_TOKEN, count: 5 }]);
    clock.leap(DAY);
    expect([runningRounds(player, CmdEnumActivityType.SevenDayActivity), ownedCount(player, FAIR_TOKEN)]).toEqual([
      [],
      5,
    ]);
    clock.leap(4 * DAY);
    expect(ownedCount(player, FAIR_TOKEN)).toBe(0);
  } finally {
    activityFiles.set('goals', goals);
  }
});

it('removes the tokens of the previous season when a new season begins', async () => {
  const { clock, player } = game;
  const { lines } = calendar;
  const pass = lines.find(({ activity }) => activity === 'pass')!;
  activityFiles.set('spring', { ...activityFiles.get('pass')!, id: 9999 });
  calendar.lines = [
    { ...pass, every: 0 },
    { ...pass, activity: 'spring', from: 15 },
  ];
  try {
    await listed();
    grant(player, [{ id: PASS_EXP, count: 250 }]);
    clock.leap(14 * DAY);
    expect([(await listed()).length, ownedCount(player, PASS_EXP)]).toEqual([1, 0]);
  } finally {
    calendar.lines = lines;
    activityFiles.delete('spring');
  }
});

it.each([
  ['same season in a new file', 0, true],
  ['next season with the same round id', 2, false],
])('limits a paid season pass to its season when the calendar changes: %s', async (_, days, isBought) => {
  const { clock, client, player } = game;
  const { lines } = calendar;
  const pass = { activity: 'pass', from: 1, runs: 2, every: 2 };
  calendar.lines = [pass];
  try {
    clock.leap(2 * DAY);
    simulatePayment(player, 12901, CmdPayType.dynamicEasyPassAdvanced);
    calendar.lines = [
      { ...pass, every: 4 },
      { ...pass, activity: 'pass2', from: 3, every: 4 },
    ];
    clock.leap(days * DAY);
    // Read the saved data again, as after a restart of the server.
    player.record.features.rounds = structuredClone(player.record.features.rounds!);
    const info = await client.send(CmdCode.DynamicEasyPassInfo, { activityId: '' });
    expect(info.buyAdvancedReward).toBe(isBought);
  } finally {
    calendar.lines = lines;
  }
});

it('deletes the saved activity rounds of bots when they close', () => {
  const { clock, player } = game;
  const [neighbour] = botsOf(player);
  const rounds = (): string[] => Object.keys(neighbour!.record.features.rounds ?? {});
  const pass = (days: number): void => {
    for (let day = 0; day < days; day++) clock.leap(DAY);
  };
  pass(6);
  const before = rounds();
  pass(15);
  const running = runningRounds(neighbour!).map(({ activityId }) => activityId);
  expect(before.length).toBeGreaterThan(0);
  expect(rounds().filter((id) => !running.includes(id))).toEqual([]);
});

it('refuses guild contest rewards to players who joined the guild too late', async () => {
  const { clock, client, player } = game;
  clock.leap(9 * DAY);
  const contest = runningRounds(player, CmdEnumActivityType.RankActivity).at(-1)!;
  clock.leap(5 * DAY);
  addGuildMember(guildsOnServer(player)[0]!, player);
  const claim = { activityId: contest.activityId, guildReward: false };
  await expect(client.send(CmdCode.DynamicRankActivityReward, claim)).rejects.toBeDefined();
  await expect(client.send(CmdCode.DynamicRankActivityReward, { ...claim, guildReward: true })).rejects.toBeDefined();
});

it("restores activity progress from old saves that aren't split into parts", async () => {
  const { client, player } = game;
  const { activityId } = runningRounds(player, CmdEnumActivityType.FirstCharge)[0]!;
  const tier = { refId: 1, status: eReceiveStatus.isReceive, activeTime: 5, receivedDays: [2] };
  const state = { paid: 6, tiers: [tier, { refId: 2, status: 0, activeTime: 0, receivedDays: [] }] };
  const close = Number.MAX_SAFE_INTEGER;
  player.record.features.rounds = {
    [activityId]: { activity: 'firstCharge', start: 0, end: close, close, own: { state } },
  };
  const { firstChargeInfos } = await client.send(CmdCode.DynamicFirstChargeInfoList, { activityId });
  expect(firstChargeInfos).toMatchObject([tier, { refId: 2, status: 0 }]);
});
