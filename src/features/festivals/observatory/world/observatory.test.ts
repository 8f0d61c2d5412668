import { beforeEach, expect, it, vi } from 'vitest';
import { clothingSuitRef } from '#features/wardrobe/dress/tables';
import { CmdCode } from '#protocol/codes';
import { CmdPayType, TaskState } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { calendar } from '#world/kit/calendar';
import { suitOutfit } from '#world/kit/clothes';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { addGuildMember, guildsOnServer } from '#world/kit/guilds';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { Client } from '#world/testing/Client';
import { startAtLevel } from '#world/testing/past';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { simulatePayment } from '#world/testing/simulatePayment';

const [STAR, TICKET, SUIT, GOLDEN] = [212521, 100095, 151, 104];
const [PASS, GIFT] = [13501, 13502];
const [OPENS, CLOSES] = [43, 56];
const suitOf = (id: number) => loadRows(clothingSuitRef).get(id)!;
const game = setUpPlayer();
const activityId = '';

const own = (id: number, count = 1): void => void grant(game.player, [{ id, count }]);
const info = () => game.client.send(CmdCode.ObservatoryInfo, { activityId });
const pass = (refId: number) => game.client.send(CmdCode.ObservatoryStagePass, { activityId, refId });
const play = (refId: number, quickCount?: number) =>
  game.client.send(CmdCode.ObservatoryStageBattle, {
    activityId,
    refId,
    clothingRefId: quickCount ? [] : suitOutfit(suitOf(GOLDEN)),
    ...(quickCount && { quickCount }),
  });
const claim = (level: number) => game.client.send(CmdCode.ObservatoryEasyPassReward, { activityId, level });
const hold = () =>
  game.client.send(CmdCode.ObservatoryFeastStart, { activityId, clothingRefIds: suitOutfit(suitOf(SUIT)) });

beforeEach(() => {
  game.world.store.data.openTime -= (OPENS - 1) * DAY;
  startAtLevel(game.player, 30);
  for (const piece of suitOutfit(suitOf(GOLDEN))) if (!ownedCount(game.player, piece)) own(piece);
});

async function doTasks(): Promise<void> {
  for (const what of ['contest', 'event', 'recruit', 'buy', 'flower'] as const) recordAction(game.player, what, 3);
  for (const taskRefId of [1, 2, 3, 4, 5])
    await game.client.send(CmdCode.ObservatoryTaskReward, { activityId, taskRefId });
}

it('gives 210 star tokens in seven days, enough for the whole suit', async () => {
  await expect(play(2)).rejects.toBeDefined();
  await pass(1);
  // Remove the ticket that the player got for the first story, so that only free attempts are possible.
  deduct(game.player, [{ id: TICKET, count: 1 }]);
  // Quick mode is only for stages with three stars.
  await expect(play(2, 1)).rejects.toBeDefined();
  expect((await play(2)).stageInfo).toMatchObject({ starCount: 3, passed: true });
  for (let day = 1; day <= 7; day++) {
    await expect(hold()).rejects.toBeDefined();
    await game.client.send(CmdCode.ObservatorySign, { activityId });
    await expect(game.client.send(CmdCode.ObservatorySign, { activityId })).rejects.toBeDefined();
    await doTasks();
    expect((await play(2, 3)).quickReward).toHaveLength(3);
    // Another attempt would cost a ticket.
    await expect(play(2, 1)).rejects.toBeDefined();
    expect(ownedCount(game.player, STAR)).toBe(30 * day);
    if (day < 7) game.clock.leap(DAY);
  }
  for (const level of [2, 4, 5, 7, 10]) await claim(level);
  await expect(claim(10)).rejects.toBeDefined();
  await expect(claim(11)).rejects.toBeDefined();
  expect((await hold()).feastInfo).toMatchObject({ playerId: game.player.id, canReward: true });
  await expect(hold()).rejects.toBeDefined();
});

it("lets players claim the last day's task rewards after the play phase", async () => {
  game.clock.leap(11 * DAY);
  recordAction(game.player, 'contest', 3);
  game.clock.leap(DAY);
  const claimTask = (taskRefId: number) => game.client.send(CmdCode.ObservatoryTaskReward, { activityId, taskRefId });
  expect((await claimTask(1)).task).toMatchObject({ state: TaskState.Finished });
  // Actions after the play phase don't count.
  recordAction(game.player, 'event', 3);
  await expect(claimTask(2)).rejects.toBeDefined();
});

it('unlocks paid levels only after the pass was bought', async () => {
  own(STAR, 60);
  await expect(claim(3)).rejects.toBeDefined();
  simulatePayment(game.player, PASS, CmdPayType.observatoryType);
  simulatePayment(game.player, GIFT, CmdPayType.observatoryType, '5');
  expect((await claim(3)).rewards).toHaveLength(1);
  game.clock.leap(DAY);
  const { easyPassActive, easyPassRewardLevels, shopInfos } = await info();
  expect([easyPassActive, easyPassRewardLevels]).toEqual([true, [3]]);
  expect(shopInfos).toContainEqual(expect.objectContaining({ refId: 5, count: 1 }));
  expect(ownedCount(game.player, STAR)).toBe(140);
});

it('applies the astrology bonus to contest scores until midnight', async () => {
  const ask = (chooseParam: string) => game.client.send(CmdCode.ObservatoryAstrology, { activityId, chooseParam });
  await pass(1);
  const total = async (): Promise<number> =>
    (await play(2)).battleInfo!.scoreInfo.reduce((sum, { score }) => sum + Number(score), 0);
  const plain = await total();
  await expect(ask('9#9#9')).rejects.toBeDefined();
  const { addition } = await ask('1#1#1');
  expect(addition).toBeGreaterThan(0);
  expect(await total()).toBeCloseTo(plain * (1 + addition / 10_000), -1);
  await expect(ask('1#1#1')).rejects.toBeDefined();
  game.clock.leap(DAY);
  expect(await info()).toMatchObject({ addition: 0, astrologyCount: 1, astrologyBuyCount: 2, stageCount: 3 });
  own(TICKET, 1);
  expect((await play(2, 4)).quickCount).toBe(0);
  expect(ownedCount(game.player, TICKET)).toBe(1);
});

it('limits guests to one gift per feast and three gifts in total', async () => {
  const [guest, player] = await Client.enter(game.world, 'b');
  startAtLevel(player, 30);
  for (const piece of suitOf(SUIT).clothingRefIds) own(piece);
  await hold();
  const visit = (targetPlayerId: number) => guest.send(CmdCode.ObservatoryFeastGetGift, { activityId, targetPlayerId });
  const list = async () => (await guest.send(CmdCode.ObservatoryFeastList, { activityId })).feastInfos;
  expect((await visit(game.player.id)).feastInfo).toMatchObject({ giftCount: 1, canReward: false });
  await expect(visit(game.player.id)).rejects.toBeDefined();
  const invite = () => game.client.send(CmdCode.ObservatoryFeastInvite, { activityId });
  await invite();
  await expect(invite()).rejects.toBeDefined();
  game.clock.leap(31 * MINUTE);
  await expect(invite()).rejects.toBeDefined();
  expect((await list()).map(({ playerId }) => playerId)).not.toContain(game.player.id);
  for (let gifts = 1; gifts < 3; game.clock.skip(HOUR)) {
    const open = (await list()).find(({ canReward }) => canReward);
    if (open) gifts += (await visit(open.playerId)).rewards.length > 0 ? 1 : 0;
  }
  const next = (await list()).find(({ canReward }) => canReward);
  await expect(visit(next!.playerId)).rejects.toBeDefined();
});

it('mails unclaimed rewards of an observatory that closes as new guild tasks begin', async () => {
  const { client, clock, player, world } = game;
  const { lines } = calendar;
  calendar.lines = lines.map((line) => (line.activity === 'guildTasks' ? { ...line, from: CLOSES } : line));
  try {
    world.store.data.openTime -= (CLOSES - 2 - OPENS) * DAY;
    addGuildMember(guildsOnServer(player)[1]!, player);
    await info();
    own(STAR, 19);
    // Finish a task, but don't claim its star tokens. The closing observatory grants them, which completes a pass
    // level. Getting tokens also starts the new guild tasks, so `closeRounds` is called again before the first call has
    // ended.
    recordAction(player, 'event', 3);
    const owed = vi.fn();
    world.events.on('owed', (_, title, goods) => owed(title, goods));
    clock.leap(2 * DAY);
    await client.send(CmdCode.GetDynamicActivityInfo, {});
    expect(owed.mock.calls).toContainEqual(['摘星楼', [{ id: 200067, count: 15 }]]);
  } finally {
    calendar.lines = lines;
  }
});
