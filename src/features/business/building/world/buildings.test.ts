import { expect, it } from 'vitest';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { CmdCode } from '#protocol/codes';
import { DAY, HOUR } from '#world/Clock';
import { MONEY, ownedCount, tryDeduct } from '#world/kit/goods';
import { addPartner } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { setShopLevel } from '#world/testing/steps';
import { addFreeWorkers, totalIncome } from './buildings';

const SHOP = 1;
const PARTNER = 101;
const game = setUpPlayer();

it('refunds hired workers, but not free ones, when a shop is reset', async () => {
  const { client, player } = game;
  player.record.items[MONEY] = 100_000;
  const reset = () => client.send(CmdCode.ResetIndustry, { buildingRefId: SHOP });
  await expect(reset()).rejects.toBeDefined();
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
  await expect(reset()).rejects.toBeDefined();
  const before = ownedCount(player, MONEY);
  await client.send(CmdCode.IndustryRecruitment, { buildingRefId: SHOP, count: 3 });
  addFreeWorkers(player, 2);
  expect(ownedCount(player, MONEY)).toBeLessThan(before);
  const { industry } = await reset();
  expect([industry!.workerNum, industry!.baseInfo!.level, ownedCount(player, MONEY)]).toEqual([0, 1, before]);
});

it('counts workers only once in tasks if a reset dismissed them', async () => {
  const { client, player, world } = game;
  player.record.items[MONEY] = 100_000;
  let hired = 0;
  world.events.on('happened', (_, what, count) => {
    if (what === 'hire') hired += count;
  });
  const hire = (count: number) => client.send(CmdCode.IndustryRecruitment, { buildingRefId: SHOP, count });
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
  await hire(3);
  await client.send(CmdCode.ResetIndustry, { buildingRefId: SHOP });
  await hire(2);
  expect(hired).toBe(3);
  await hire(2);
  expect(hired).toBe(4);
});

it('pays up to ten seconds of income in advance if the player is short of money', async () => {
  const { client, player, clock } = game;
  player.record.items[MONEY] = 100_000;
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
  player.record.items[MONEY] = 0;
  const seconds = (count: number) => [{ id: MONEY, count: (count * totalIncome(player)) / 60 }];
  expect([tryDeduct(player, seconds(9)), tryDeduct(player, seconds(2))]).toEqual([true, false]);
  clock.advance(10_000);
  await client.send(CmdCode.DollarRewardInfo, {});
  expect(ownedCount(player, MONEY)).toBe(seconds(1)[0]!.count);
});

it.each([true, false])(
  "pays the usual income after the machine's clock was set back (player online: %s)",
  async (isOnline) => {
    const { client, player, clock, world } = game;
    player.record.items[MONEY] = 100_000;
    await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
    clock.leap(8 * HOUR);
    if (!isOnline) player.connection!.leave();
    clock.leap(-8 * HOUR);
    world.events.emit('asked', player);
    expect(player.isOnline).toBe(isOnline);
    player.record.items[MONEY] = 0;
    clock.leap(HOUR);
    world.events.emit(isOnline ? 'asked' : 'entered', player);
    expect(ownedCount(player, MONEY)).toBe(60 * totalIncome(player));
  },
);

it("limits the income of online players after the machine's clock went back and forward", async () => {
  const { client, player, clock, world } = game;
  player.record.items[MONEY] = 100_000;
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
  clock.leap(-10 * DAY);
  world.events.emit('asked', player);
  player.record.items[MONEY] = 0;
  clock.leap(10 * DAY);
  world.events.emit('asked', player);
  expect(ownedCount(player, MONEY)).toBe(12 * 60 * totalIncome(player));
});

it("limits the offline income after a server crash in the player's first session", async () => {
  const { client, player, clock, world } = game;
  player.record.items[MONEY] = 100_000;
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: SHOP });
  player.record.items[MONEY] = 0;
  player.connection!.leave();
  // The server has crashed before it saved when the player went offline.
  player.record.offlineTime = 0;
  clock.leap(10 * HOUR);
  for (const event of ['entered', 'asked'] as const) world.events.emit(event, player);
  expect(ownedCount(player, MONEY)).toBe(120 * totalIncome(player));
});

it("opens a shop's second seat for partners at level 5", async () => {
  const { client, player } = game;
  addPartner(player, PARTNER);
  const work = () =>
    client.send(CmdCode.IndustryTalentOpera, {
      buildingRefId: SHOP,
      talentInfo: { index: 1, refId: PARTNER },
      type: eUP_AND_DOWN.up,
    });
  setShopLevel(4)(game);
  await expect(work()).rejects.toBeDefined();
  setShopLevel(5)(game);
  await work();
});
