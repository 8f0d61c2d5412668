import { expect, it, vi } from 'vitest';
import { totalIncome } from '#features/business/building/world/buildings';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eMonthCardType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eReceiveStatus } from '#framework/enums/views';
import { CmdCode } from '#protocol/codes';
import { CmdOptEnum, CmdPayType } from '#protocol/net';
import { DAY, HOUR } from '#world/Clock';
import { DIAMONDS, grant, MONEY, ownedCount } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const { silver, gold, life, lifePrivilege } = eMonthCardType;
const { notReceive, canReceive, isReceive } = eReceiveStatus;

async function buy(refId: number, productId: number): Promise<void> {
  const payType = CmdPayType.MonthlyCard;
  const param = `${refId}`;
  await game.client.send(CmdCode.GetGameOrderId, { payType, productId, payChannelId: 0, param });
  game.world.events.emit('paid', game.player, { payType, productId, param, price: 0, time: 0 });
}
const cards = async () => (await game.client.send(CmdCode.MonthlyCardInfo, {})).infos;
const card = async (refId: number) => (await cards()).find((info) => info.refId === refId)!;
const take = (refId: number) => game.client.send(CmdCode.MonthlyCardDailyReward, { refId });

it('raises the income of the shops with each month card until it expires', async () => {
  const { client, player, clock } = game;
  grant(player, [{ id: MONEY, count: 10_000_000 }]);
  player.record.level = 5;
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  for (let level = 1; level < 3; level++) await client.send(CmdCode.BuildingLevelUp, { buildingRefId: 1 });
  await client.send(CmdCode.IndustryRecruitment, { buildingRefId: 1, count: 15 });
  expect(totalIncome(player)).toBe(2550);
  await buy(silver, 1030);
  expect(totalIncome(player)).toBe(2805);
  await buy(gold, 1068);
  expect(totalIncome(player)).toBe(3187);
  clock.ahead += 30 * DAY;
  expect(totalIncome(player)).toBe(2550);
});

it("grants a month card's daily reward once a day until the card expires", async () => {
  const { clock, player } = game;
  await buy(silver, 1030);
  expect(await card(silver)).toMatchObject({ status: canReceive, days: 30 });
  const before = ownedCount(player, DIAMONDS);
  await take(silver);
  expect(ownedCount(player, DIAMONDS) - before).toBe(60);
  await expect(take(silver)).rejects.toBeDefined();
  clock.advance(11 * HOUR);
  expect((await card(silver)).status).toBe(isReceive);
  clock.advance(HOUR);
  expect((await card(silver)).status).toBe(canReceive);

  await buy(silver, 1068);
  expect((await card(silver)).days).toBe(120);
  clock.ahead += 118 * DAY;
  expect((await card(silver)).status).toBe(canReceive);
  clock.ahead += DAY;
  expect(await card(silver)).toMatchObject({ status: notReceive, effectTime: 0 });
  await expect(take(silver)).rejects.toBeDefined();
});

it('unlocks game features with a permanent card', async () => {
  const { clock, player } = game;
  expect(isFeatureOpen(player, eOpenRefId.mainlineAutoFight)).toBe(false);
  await buy(life, 1128);
  expect(isFeatureOpen(player, eOpenRefId.mainlineAutoFight)).toBe(true);
  await buy(lifePrivilege, 1328);
  clock.ahead += 400 * DAY;
  expect((await cards()).map(({ status, days }) => [status, days])).toEqual([
    [notReceive, 0],
    [notReceive, 0],
    [canReceive, -1],
    [isReceive, -1],
  ]);
  await expect(buy(life, 1128)).rejects.toBeDefined();
  // Product 1030 belongs to the silver card, so it can't be used to buy the gold card.
  await expect(buy(gold, 1030)).rejects.toBeDefined();
});

it('lets players claim gold missed in the story once they buy a month card', async () => {
  const { client, player } = game;
  const chest = (refId: number) => client.send(CmdCode.MonthlyCardMainlineCulReward, { refId });
  grant(player, [{ id: MONEY, count: 1000 }]);
  const { stageId } = await client.send(CmdCode.MainGetCurrentStage, {});
  await client.send(CmdCode.MainDialogStage, { stageRefId: stageId });
  const purse = (): number => ownedCount(player, MONEY);
  let before = purse();
  await client.send(CmdCode.MainForward, {});
  // The step costs 400 gold, and the player finds 800. A silver card would have saved 20 % of the cost: 80 gold.
  expect(purse() - before).toBe(400);
  expect(await card(silver)).toMatchObject({ canTakeCulReward: false, culReward: [{ itemRefId: MONEY, count: 80 }] });
  await expect(chest(silver)).rejects.toBeDefined();
  await buy(silver, 1030);
  await buy(gold, 1068);
  before = purse();
  await chest(silver);
  await chest(gold);
  expect(purse() - before).toBe(80 + 160);
  await expect(chest(silver)).rejects.toBeDefined();
  before = purse();
  await client.send(CmdCode.MainForward, {});
  expect(before - purse()).toBe(320);
});

it("adds the gold card's bonus to money that a decision in the story brings", async () => {
  const { client, player } = game;
  grant(player, [{ id: MONEY, count: 1000 }]);
  await client.send(CmdCode.MainDialogStage, { stageRefId: 101 });
  for (let step = 0; step < 2; step++) await client.send(CmdCode.MainForward, {});
  await buy(gold, 1068);
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const before = ownedCount(player, MONEY);
  await client.send(CmdCode.MainOptSelect, { select: CmdOptEnum.A });
  expect(ownedCount(player, MONEY) - before).toBe(800 + 160);
});
