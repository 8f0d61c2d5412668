import { beforeEach, expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { ReqCode } from '#protocol/pairs';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import type { Request } from '#world/handlers';
import { befriend } from '#world/kit/friends';
import { type Goods, grant, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { springFestival } from './springSeason';

const game = setUpPlayer();
const [SPRING, ARRIVED] = [212531, 212532];
const WORDS = Array.from({ length: 12 }, (_, i) => SPRING + i);
const SUIT = [501153, 502153, 508153, 506153, 503153];
const [PARTNERS, NEW_YEAR] = [1, 2];

const run = () => springFestival.runs(game.player)[0]!;
const ask = <C extends ReqCode>(code: C, body: Omit<MessageBody<Request<C>>, 'activityId'>) =>
  game.client.send(code, { activityId: run().activityId, ...body } as never);
const has = (id: number): number => ownedCount(game.player, id);
/** Moves the clock to an hour of a festival day. The first day is 0. */
function goTo(day: number, hour: number): void {
  const { clock } = game;
  clock.leap(run().startTime + day * DAY + hour * HOUR - clock.now());
}
const catchPackets = (refId: number, partners: number, newYear: number) =>
  ask(CmdCode.SpringFestivalRedPackRainEnd, {
    refId,
    countInfo: [
      { type: PARTNERS, count: partners },
      { type: NEW_YEAR, count: newYear },
    ],
  });
const openRain = (refId: number) => ask(CmdCode.SpringFestivalRedPackRainOpenReward, { refId });

beforeEach(() => {
  const { clock, player } = game;
  player.record.level = 30;
  clock.leap(clock.startOf(clock.dayOf(player.world.store.data.openTime) + 28) - clock.now() + MINUTE);
});

it('lets players complete all scrolls during the festival', async () => {
  const friend = botsOf(game.player)[0]!;
  befriend(game.player, friend);
  for (const day of [0, 1, 2, 3, 4, 5, 6]) {
    goTo(day, 20);
    await ask(CmdCode.SpringFestivalRedPackReward, { refId: day + 1 });
    goTo(day, 21.5);
    await catchPackets(day * 4 + 4, 20, 12);
    await openRain(day * 4 + 4);
    const missing = WORDS.find((word) => has(word) === 0);
    if (missing) await ask(CmdCode.SpringFestivalScrollsItemAsk, { itemId: missing, targetId: friend.id });
    game.clock.leap(2 * MINUTE);
    await ask(CmdCode.SpringFestivalInfo, {});
    if (missing) expect(has(missing)).toBe(1);
  }
  // After a week, players lack only a few words, which they can get from friends.
  for (let day = 7; day < 12; day++) {
    goTo(day, 12);
    const missing = WORDS.find((word) => has(word) === 0);
    if (missing) await ask(CmdCode.SpringFestivalScrollsItemAsk, { itemId: missing, targetId: 0 });
    game.clock.leap(2 * MINUTE);
    await ask(CmdCode.SpringFestivalInfo, {});
  }
  expect(WORDS.filter((word) => has(word) === 0)).toEqual([]);
  await expect(ask(CmdCode.SpringFestivalScrollsReward, {})).rejects.toBeDefined();
  const words = WORDS.map(has);
  for (const refId of [1, 2, 3, 4, 5]) await ask(CmdCode.SpringFestivalScrollsReward, { refId });
  expect(WORDS.map(has)).toEqual(words.map((count) => count - 1));
  const whole = await ask(CmdCode.SpringFestivalScrollsReward, {});
  expect([SUIT.map(has), whole.scrollsBigReward]).toEqual([[1, 1, 1, 1, 1], true]);
  await expect(ask(CmdCode.SpringFestivalScrollsReward, {})).rejects.toBeDefined();
  const history = await ask(CmdCode.SpringFestivalRedPackHistory, {});
  expect([history.redPackReward.length, history.redPackRainReward.length].every((count) => count > 3)).toBe(true);
  // Unused words, the items for the festival's scrolls, are removed when the festival closes.
  goTo(14, 0);
  await game.client.send(CmdCode.GetDynamicActivityInfo, {});
  expect(WORDS.map(has)).toEqual(WORDS.map(() => 0));
});

it('gives each red packet once, and only on its own day', async () => {
  const open = (refId: number) => ask(CmdCode.SpringFestivalRedPackReward, { refId });
  goTo(1, 9);
  await expect(open(1)).rejects.toBeDefined();
  await expect(open(3)).rejects.toBeDefined();
  const { redPackIds } = await open(2);
  expect(redPackIds).toEqual([2]);
  await expect(open(2)).rejects.toBeDefined();
});

it('accepts one result for each red packet rain, limited to the packets that fell', async () => {
  goTo(0, 8);
  await expect(catchPackets(2, 1, 1)).rejects.toBeDefined();
  const { redPackRainInfo } = await catchPackets(1, 999, -5);
  expect(redPackRainInfo).toMatchObject({ isOpenReward: false, countInfo: [{ count: 24 }, { count: 0 }] });
  await expect(catchPackets(1, 1, 1)).rejects.toBeDefined();
  await openRain(1);
  await expect(openRain(1)).rejects.toBeDefined();
  goTo(0, 12.5);
  await catchPackets(2, 0, 0);
  await expect(openRain(2)).rejects.toBeDefined();
  const { myRankInfo, rankInfos } = await ask(CmdCode.SpringFestivalRedPackRainRankInfo, {});
  expect(myRankInfo!.countInfo.map(({ count }) => count)).toEqual([24, 0]);
  const own = rankInfos.find(({ data }) => data!.playerId === game.player.id);
  expect(own!.countInfo.map(({ count }) => count)).toEqual([24, 0]);
  // The server accepts a late result if the player began to catch packets before the red packet rain ended.
  goTo(0, 20);
  game.clock.leap(MINUTE / 2);
  await catchPackets(3, 1, 0);
});

it("refuses to give away the player's last copy of a word", async () => {
  const { player } = game;
  const friend = player.world.createRole('friend', player.record.serverId);
  friend.record.level = 30;
  const [theirs] = springFestival.runs(friend);
  const heard = vi.spyOn(player, 'tell');
  befriend(player, friend);
  goTo(0, 9);
  const { activityId } = theirs!;
  const wish = { uid: 'wish', time: 1, askId: friend.id, itemId: SPRING, isGive: false };
  run().words.wishes.push(wish);
  const give = (uid?: string, itemId = SPRING) =>
    ask(CmdCode.SpringFestivalScrollsItemGive, { targetId: friend.id, itemId, ...(uid && { uid }) });
  grant(player, [{ id: SPRING, count: 1 }]);
  await expect(give('wish')).rejects.toBeDefined();
  grant(player, [{ id: SPRING, count: 2 }]);
  await expect(give('another')).rejects.toBeDefined();
  await expect(give('wish', ARRIVED)).rejects.toBeDefined();
  await give('wish');
  expect([has(SPRING), ownedCount(friend, SPRING), run().activityId]).toEqual([2, 1, activityId]);
  await expect(give('wish')).rejects.toBeDefined();
  await give();
  await expect(give()).rejects.toBeDefined();
  const { askList, myGiveList } = await ask(CmdCode.SpringFestivalScrollsItemRecord, {});
  expect([askList[0]!.isGive, myGiveList.length]).toEqual([true, 2]);
  expect(heard.mock.calls.filter(([code]) => code === CmdCode.SpringFestivalSendInfoBc)).toHaveLength(2);
});

it("reports friends' requests for words that the player missed while offline", async () => {
  const { client, player, world } = game;
  goTo(0, 9);
  const { activityId } = run();
  client.socket.close();
  await vi.waitUntil(() => !player.isOnline);
  const [other, friend] = await Client.enter(world, 'b');
  friend.record.level = 30;
  befriend(player, friend);
  await other.send(CmdCode.SpringFestivalScrollsItemAsk, { activityId, itemId: SPRING, targetId: player.id });
  const back = await Client.login(world, 'a', { isNew: false });
  const heard = back.next(CmdCode.SpringFestivalAskInfoBc);
  await back.send(CmdCode.SpringFestivalScrollsItemRecord, { activityId });
  expect((await heard).record!.askId).toBe(friend.id);
});

it('refuses requests for words during the cooldown and after the trading phase', async () => {
  const { clock, player } = game;
  const [friend, stranger] = botsOf(player);
  befriend(player, friend!);
  const beg = (targetId: number, itemId = SPRING) => ask(CmdCode.SpringFestivalScrollsItemAsk, { itemId, targetId });
  await expect(beg(stranger!.id)).rejects.toBeDefined();
  await expect(beg(friend!.id, 100002)).rejects.toBeDefined();
  const { infos } = await beg(friend!.id);
  expect(infos).toMatchObject([{ playerId: friend!.id, askTimeInfos: [{ itemId: SPRING }] }]);
  await expect(beg(friend!.id)).rejects.toBeDefined();
  clock.leap(HOUR);
  await beg(0);
  goTo(12, 1);
  await expect(beg(friend!.id)).rejects.toBeDefined();
  grant(player, [
    { id: SPRING, count: 6 },
    { id: SPRING + 2, count: 6 },
  ]);
  for (let time = 0; time < 5; time++) await ask(CmdCode.SpringFestivalExchange, { refId: 1 });
  await expect(ask(CmdCode.SpringFestivalExchange, { refId: 1 })).rejects.toBeDefined();
});

it.each([
  ['one complete scroll', WORDS.slice(0, 2), { [SUIT[0]!]: 1 }],
  ['all scrolls', WORDS, { ...Object.fromEntries(SUIT.map((id) => [id, 1])), 100002: 100, 200068: 10, 120004: 1 }],
])('mails unclaimed rewards for %s when the festival closes', async (_, words, rewards) => {
  const { player } = game;
  goTo(0, 8);
  await catchPackets(1, 8, 0);
  grant(
    player,
    words.map((id) => ({ id, count: 1 })),
  );
  const owed = vi.fn();
  player.world.events.on('owed', owed);
  goTo(14, 0);
  await game.client.send(CmdCode.GetDynamicActivityInfo, {});
  player.world.events.off('owed', owed);
  const letters = owed.mock.calls.filter(([, title]) => title === '闹新春');
  const contents = letters.map(([, , goods]) => Object.fromEntries(goods.map(({ id, count }: Goods) => [id, count])));
  expect(contents).toEqual([{ ...rewards, 200067: 2 }]);
});
