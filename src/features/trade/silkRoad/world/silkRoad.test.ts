/*
 * Plays the caravan feature through a test client and compares the answers with the player's state
 * in the world. Where a case would be slow or random to reach, the tests write to that state
 * directly, for example to set energy, profits or a certain event. Time passes by leaps of the
 * game's clock. Random outcomes aren't fixed, so expectations are derived from the answer or from
 * `pricesOf`.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import type { CmdSilkRoadDealEventReqMsg } from '#protocol/net';
import { Clock, DAY, HOUR } from '#world/Clock';
import { ownedCount } from '#world/kit/goods';
import { addPartner } from '#world/kit/partners';
import type { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';
import { caravanOf, ENERGY, MONEY, SILK_COIN, weeklyProfit } from './caravan/caravan';
import { allTradeGoodIds, pricesOf } from './caravan/prices';

const game = setUpPlayer();
const [FLOWERS, TEA, SEA] = [1, 2, 6];
/**
 * The first three goods are sold in town 1, where a new caravan starts. `COARSE_TEA` isn't.
 */
const [SEEDS, BALM, DEW, COARSE_TEA] = [212301, 212302, 212303, 212304];
const ALI = 101;

/**
 * These wrappers look up `game.client` at each call, so they use the client that `game` holds at
 * that moment.
 */
const send: Client['send'] = (code, body) => game.client.send(code, body);
const refused: Client['refuses'] = (code, body) => game.client.refuses(code, body);

/**
 * Calculates the purchase price as a client would, from the town information. A base price of 1000
 * at a ratio of 90 gives 900. The server refuses a purchase at any other price.
 */
async function priceOf(good: number): Promise<number> {
  const { cityInfo } = await send(CmdCode.SilkRoadCityInfo);
  const { priceInfo, produceRatioInfo } = cityInfo.flatMap((city) => city.itemInfo).find((one) => one.itemId === good)!;
  // Use the price of 12:00, because the test's clock starts at noon.
  return Math.floor((priceInfo.find(({ hour }) => hour === 12)!.basePrice * produceRatioInfo!.ratio) / 100);
}
/**
 * The index is just a filler, because the server picks the slot: five purchases with index 1 end
 * up in slots 1 to 5.
 */
const buy = async (itemRefId: number) => ({
  buyItem: { itemRefId, price: await priceOf(itemRefId), count: 1, index: 1 },
});

beforeEach(async () => {
  // Level 24 unlocks the caravan. It has to be set before the requests, because the starting money
  // is granted only when the feature is open.
  game.player.record.level = 24;
  await send(CmdCode.SilkRoadInfo);
  // This request also grants the energy that has recovered over time.
  await send(CmdCode.VipModuleChallengeCountList);
});

it('keeps the prices of trade goods all day, and changes them the next day', () => {
  // `pricesOf` needs nothing but a clock, so a clock that stands still at the given time is
  // enough.
  const at = (time: number) => allTradeGoodIds().map((good) => pricesOf({ clock: new Clock(() => time) }, good));
  const now = game.clock.now();
  expect(at(now)).toEqual(at(now + HOUR));
  expect(at(now)).not.toEqual(at(now + DAY));
  for (const { itemId, priceInfo, produceRatioInfo, sellRatioInfo } of at(now)) {
    const [low, high] = SilkRoadRefMgr.it.getItemRef(itemId)!.basePrice.split('#').map(Number);
    expect(priceInfo.map(({ hour }) => hour)).toEqual([0, 8, 10, 12, 14, 16, 18, 20, 22]);
    for (const { basePrice } of priceInfo) expect(basePrice >= low! && basePrice <= high!).toBe(true);
    // A chart with the same price at every hour would pass the range check above, so this asks for
    // at least two different prices.
    expect(new Set(priceInfo.map(({ basePrice }) => basePrice)).size).toBeGreaterThan(1);
    // Towns pay about 80% of the base price for their own goods. Other towns pay more, the farther away they are.
    const away = (city: number): number => Math.abs(city - produceRatioInfo.cityId);
    for (const { cityId, ratio } of sellRatioInfo) {
      // The tolerance is the daily deviation. A town three steps away usually pays 130%, so 120%
      // to 140% is accepted.
      expect(Math.abs(ratio - (away(cityId) === 0 ? 80 : 100 + 10 * away(cityId)))).toBeLessThanOrEqual(10);
    }
  }
});

it('grants money and silk coins for goods that are sold at a profit', async () => {
  const { clock, player } = game;
  const before = ownedCount(player, MONEY);
  const price = await priceOf(DEW);
  for (let i = 0; i < 5; i++) await send(CmdCode.SilkRoadBuy, await buy(DEW));
  expect(ownedCount(player, MONEY)).toBe(before - 5 * price);
  // Town 6 is five steps from the producer, so it usually pays 150% of the base price. Even 10
  // points less is far above the 90% that the goods cost, which makes the sale profitable on any
  // day.
  await send(CmdCode.SilkRoadStart, { cityRefId: SEA });
  expect(ownedCount(player, ENERGY)).toBe(14);

  const { sellRatioInfo, priceInfo } = pricesOf(game.world, DEW);
  // The entry at position 3 is the price of 12:00, after those of 0:00, 8:00 and 10:00. Town ids
  // start at 1 and array positions at 0, hence `SEA - 1`.
  const value = Math.floor((priceInfo[3]!.basePrice * sellRatioInfo[SEA - 1]!.ratio) / 100);
  const { items } = await send(CmdCode.SilkRoadInfo);
  expect(items.map(({ index }) => index)).toEqual([1, 2, 3, 4, 5]);
  const answer = await send(CmdCode.SilkRoadSale, { saleItems: items });
  const profit = 5 * (value - price);
  // Ten of profit earn one silk coin, rounded down for the whole sale and not for each piece: a
  // profit of 1234 earns 123.
  expect(answer).toMatchObject({ items: [], saleReward: 5 * value, rewardSilkCoin: Math.floor(profit / 10) });
  expect(profit).toBeGreaterThan(0);
  expect([ownedCount(player, MONEY), ownedCount(player, SILK_COIN)]).toEqual([
    before + profit,
    Math.floor(profit / 10),
  ]);
  expect(weeklyProfit(player, clock.weekOf())).toBe(profit);
});

it('refuses invalid purchases, sales and trips of the caravan', async () => {
  const { player } = game;
  const { buyItem } = await buy(DEW);
  // Invalid purchases: a good of another town, an outdated price, a negative count, and more than today's stock.
  expect(await refused(CmdCode.SilkRoadBuy, await buy(COARSE_TEA))).toBe(true);
  expect(await refused(CmdCode.SilkRoadBuy, { buyItem: { ...buyItem, price: 1 } })).toBe(true);
  expect(await refused(CmdCode.SilkRoadBuy, { buyItem: { ...buyItem, count: -3 } })).toBe(true);
  for (let i = 0; i < 5; i++) await send(CmdCode.SilkRoadBuy, { buyItem });
  expect(await refused(CmdCode.SilkRoadBuy, { buyItem })).toBe(true);
  // Invalid sales: at a loss, with the same piece twice, and with a piece that isn't in the cargo.
  const [piece] = caravanOf(player).items;
  // The caravan is still in the town that makes the good. That town usually pays 80% of the base
  // price, less than the 90% paid for the piece.
  expect(await refused(CmdCode.SilkRoadSale, { saleItems: [piece!] })).toBe(true);
  // In the next town, the ratio is at least 100%, so the sales below can't be refused because of a
  // loss.
  await send(CmdCode.SilkRoadStart, { cityRefId: TEA });
  // The piece counts once in the set of found pieces but twice in the request, and this difference
  // causes the refusal.
  expect(await refused(CmdCode.SilkRoadSale, { saleItems: [piece!, piece!] })).toBe(true);
  expect(await refused(CmdCode.SilkRoadSale, { saleItems: [{ ...piece!, index: 9 }] })).toBe(true);
  expect(caravanOf(player).items).toHaveLength(5);

  // The caravan is already in this town, and no road leads from a town to itself.
  expect(await refused(CmdCode.SilkRoadStart, { cityRefId: TEA })).toBe(true);
  expect(await refused(CmdCode.SilkRoadStart, { cityRefId: 9 })).toBe(true);
  player.record.items[ENERGY] = 1;
  expect(await refused(CmdCode.SilkRoadStart, { cityRefId: FLOWERS })).toBe(true);
  player.record.level = 23;
  // With enough energy again, the level below 24 is the remaining reason for the refusal.
  player.record.items[ENERGY] = 20;
  expect(await refused(CmdCode.SilkRoadStart, { cityRefId: FLOWERS })).toBe(true);
});

it('refuses purchases when all twenty cargo slots of the caravan are full', async () => {
  const [seeds, balm] = [await buy(SEEDS), await buy(BALM)];
  for (let i = 0; i < 18; i++) await send(CmdCode.SilkRoadBuy, seeds);
  for (let i = 0; i < 2; i++) await send(CmdCode.SilkRoadBuy, balm);
  expect(await refused(CmdCode.SilkRoadBuy, balm)).toBe(true);
  const own = caravanOf(game.player);
  // Empties slot 4 directly, without a sale that would have to be profitable.
  own.items.splice(3, 1);
  const { items } = await send(CmdCode.SilkRoadBuy, balm);
  // The new piece takes the lowest free slot and is inserted there. If it were appended, the cargo
  // would no longer be sorted by slot.
  expect(items[3]).toMatchObject({ itemRefId: BALM, index: 4 });
  expect(items.map(({ index }) => index)).toEqual(Array.from({ length: 20 }, (_, i) => i + 1));
});

describe('caravan events', () => {
  const meet = (eventRefId: number): string => {
    const eventUniqueId = `event ${eventRefId}`;
    // Adds a certain event instead of a random one. The level selects the row of the reward table.
    caravanOf(game.player).today.events.push({ eventUniqueId, eventRefId, playerLevel: 24 });
    return eventUniqueId;
  };
  const deal = (eventUniqueId: string, choice: Partial<CmdSilkRoadDealEventReqMsg> = {}) =>
    send(CmdCode.SilkRoadDealEvent, { eventUniqueId, index: 0, giveUp: false, ...choice });
  // These are ids of single events, not the kinds 1 to 4 by which the handlers are chosen.
  const [FORK, ERRAND, PEDLAR, DICE] = [1, 4, 5, 7];

  it('adds an event on every second arrival in a town, and removes it at midnight', async () => {
    // Four trips add events on arrivals 2 and 4.
    for (const cityRefId of [TEA, FLOWERS, TEA, FLOWERS]) await send(CmdCode.SilkRoadStart, { cityRefId });
    expect((await send(CmdCode.SilkRoadEvent)).event).toHaveLength(2);
    // The clock starts at noon, so this leap ends at midnight and begins a new day.
    game.clock.leap(12 * HOUR);
    expect((await send(CmdCode.SilkRoadEvent)).event).toEqual([]);
  });

  it('grants the reward of the path that the player picks at a fork', async () => {
    const answer = await deal(meet(FORK), { index: 2 });
    expect(answer.selectEventReward.map(({ reward }) => reward[0]!.itemRefId)).toEqual([MONEY, 200011, SILK_COIN]);
    expect(answer).toMatchObject({ index: 2, event: [], reward: [{ itemRefId: SILK_COIN, count: 10 }] });
    expect(ownedCount(game.player, SILK_COIN)).toBe(10);
  });

  it("rewards a partner's errand depending on its success", async () => {
    const id = meet(ERRAND);
    // The refusal leaves the event open, so the same id can be used again below.
    await expect(deal(id, { talentRefId: 999 })).rejects.toThrow();
    addPartner(game.player, ALI);
    const { dispatchSuccess, reward } = await deal(id, { talentRefId: ALI });
    // Success is random, so the expected reward follows from the answer.
    expect(reward[0]!.itemRefId).toBe(dispatchSuccess ? SILK_COIN : MONEY);
  });

  it("sells the pedlar's item at the price in the design table", async () => {
    const id = meet(PEDLAR);
    const before = ownedCount(game.player, MONEY);
    // The goods on offer are listed only while the event is open, so they are checked before the
    // deal.
    expect((await send(CmdCode.SilkRoadEvent)).event[0]!.shopReward).toMatchObject([{ itemRefId: 200012, count: 1 }]);
    await deal(id);
    expect([ownedCount(game.player, MONEY), ownedCount(game.player, 200012)]).toEqual([before - 600, 1]);
  });

  it('pays the reward of the dice game depending on the sum of the dice', async () => {
    // The player has no silk coins for the stake yet. The event stays open and becomes the one
    // that the first round of the loop plays.
    await expect(deal(meet(DICE))).rejects.toThrow();
    for (let i = 0; i < 12; i++) {
      // Sets the coins anew, so that each round can pay the stake whatever the earlier rounds
      // brought.
      game.player.record.items[SILK_COIN] = 20;
      const { dice, reward } = await deal(caravanOf(game.player).today.events[0]!.eventUniqueId, { moreAndLess: true });
      // A bet on the higher sum wins from 7 upwards. A sum of 6 loses and pays 50 money.
      const hasWon = dice!.left + dice!.right > 6;
      expect(reward[0]).toMatchObject({ itemRefId: hasWon ? SILK_COIN : MONEY, count: hasWon ? 36 : 50 });
      // The id is the same each time, which works because the completed event has already been
      // removed.
      meet(DICE);
    }
  });

  it('refuses to complete a caravan event that the player gave up', async () => {
    const id = meet(FORK);
    expect(await deal(id, { giveUp: true })).toMatchObject({ giveUp: true, reward: [], event: [] });
    await expect(deal(id)).rejects.toThrow();
  });
});

it('earns 200 to 300 silk coins a day with automatic trade', async () => {
  const { clock, player } = game;
  // Starts without energy, so that the result depends on what recovers from day to day.
  player.record.items[ENERGY] = 0;
  for (let day = 0; day < 7; day++) {
    clock.leap(DAY);
    await send(CmdCode.VipModuleChallengeCountList);
    // The first trade of a day takes place in the current town and costs no energy. Each later one
    // includes a trip for 2 energy, until less than 2 is left.
    for (let isFirst = true; ownedCount(player, ENERGY) >= 2; isFirst = false) {
      const before = ownedCount(player, ENERGY);
      const { results, items } = await send(CmdCode.SilkRoadOneKeyDeal, { localDeal: isFirst });
      expect(before - ownedCount(player, ENERGY)).toBe(isFirst ? 0 : 2);
      expect(items.length).toBeLessThanOrEqual(20);
      for (const { sale } of results) {
        const paid = sale?.items.reduce((sum, { price, count }) => sum + price * count, 0) ?? 0;
        // The automatic trade sells just the pieces that bring a profit above 0, so the proceeds
        // must exceed the purchase prices, not merely equal them.
        if (sale) expect(Number(sale.saleReward)).toBeGreaterThan(paid);
      }
    }
    expect(await refused(CmdCode.SilkRoadOneKeyDeal, { localDeal: false })).toBe(true);
  }
  const daily = ownedCount(player, SILK_COIN) / 7;
  expect(daily).toBeGreaterThan(200);
  expect(daily).toBeLessThan(300);
});

it('returns an empty trade ranking for weeks before the server opened', async () => {
  expect((await send(CmdCode.SilkRoadInfo)).lastRankTips).toEqual([]);
  expect(await send(CmdCode.SilkRoadProfitRank, { lastWeek: true, index: 1 })).toMatchObject({ totalSize: 0 });
});

it('mails the reward for the weekly trade ranking only once', async () => {
  const { client, clock, player } = game;
  const week = clock.weekOf();
  // A profit this high puts the player at the top of the week's ranking without any trading.
  caravanOf(player).profits[week] = 10 ** 6;
  const mails = async () => (await send(CmdCode.EmailList)).email.filter(({ title }) => title.includes('丝路'));
  expect(await mails()).toEqual([]);
  // Starts waiting before the leap, because the message is sent while the clock moves on.
  const told = client.next(CmdCode.SilkRoadLastRankTipsBc);
  clock.leap(7 * DAY);
  expect((await told).lastRankTips.map(({ rank }) => rank)).toEqual([1, 2, 3]);
  expect((await told).lastRankTips[0]).toMatchObject({ playerName: player.record.nickname, score: 10 ** 6 });
  // After a second week change, there must still be exactly one mail.
  clock.leap(7 * DAY);
  expect((await mails()).map(({ attachment }) => attachment)).toEqual(['1_100066_600,1_200152_5']);

  const { rankInfos, myRank, totalSize } = await send(CmdCode.SilkRoadProfitRank, {
    lastWeek: false,
    index: 2,
    pageSize: 20,
  });
  // Page 2 holds what remains after the first 20 players.
  expect(rankInfos).toHaveLength(totalSize - 20);
  // The player hasn't traded in the new week, so there is no rank, which is shown as -1.
  expect(myRank).toMatchObject({ myRank: -1, myScore: 0 });
});
