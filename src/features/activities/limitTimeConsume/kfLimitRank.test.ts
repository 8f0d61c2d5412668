import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { KfLimitRankProxy } from './KfLimitRankProxy';
import { crossServerBadgePath } from './kfBadges';
import { CROSS_SERVER_POINTS } from './LimitTimeConsumeRules';

const [LOTUS, HORSES, GLASS] = [212201, 212202, 212203];
const [RIVER, SKY] = [0, 1];

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 69);
  setStartLevel(world, 30);
});

const { re } = KfLimitRankProxy;
const contest = (type = RIVER) => re.getActivityVO(type)!;
const top = (): string | undefined => driver.views().at(-1);

it('updates only the rankings of the contest in which the player uses lamps', async () => {
  await driver.until(() => contest(SKY)?.rankInfo !== undefined);
  const id = contest().activityId;
  const before = [contest().boards[1]!.score, contest(SKY).boards[0]!.score];
  grant(player, [{ id: GLASS, count: 12 }]);
  await driver.open('KfLimitTimeConsumeRankView', [id]);
  await driver.tap('btnAuto');
  await driver.settle();
  // Load the rankings of the other contest: they must not appear in the open view.
  await re.checUpdateRed(contest(SKY).activityId);
  await driver.tap('btnUse');
  await closeRewardDialog();
  await driver.until(() => contest().boards[0]!.score === 3200);
  expect([ownedCount(player, GLASS), ownedCount(player, CROSS_SERVER_POINTS)]).toEqual([2, 1600]);
  // The server's score also contains the score of its bots, so it can grow by more than 3200.
  expect(contest().boards[1]!.score - before[0]!).toBeGreaterThanOrEqual(3200);
  expect(contest(SKY).boards[0]!.score).toBe(before[1]);
  await driver.settle();
  expect(await driver.text('own/lbScore')).toBe('灯火 3200');
  await driver.closeView('KfLimitTimeConsumeRankView');
});

it('gives free lamps once to players who have paid enough today', async () => {
  const id = contest().activityId;
  await expect(re.sendKfLimitRankBuy(id, HORSES, 3)).rejects.toThrow();
  simulatePayment(player, 1);
  await driver.until(() => contest().isGiven(contest().wares[1]!));
  await driver.open('KfLimitTimeConsumeShopDialog', [id]);
  await driver.tap('list/1/btnBuy');
  await closeRewardDialog();
  expect(ownedCount(player, HORSES)).toBe(3);
  expect(contest().stockOf(contest().wares[1]!)).toBe(0);
  await expect(re.sendKfLimitRankBuy(id, HORSES, 3)).rejects.toThrow();
  await driver.closeView('KfLimitTimeConsumeShopDialog');
});

it('restores purchases and points in the lamp contest after a new login', async () => {
  const { activityId: id } = contest();
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  await re.sendKfLimitRankBuy(id, GLASS, 2);
  await closeRewardDialog();
  await re.sendKfLimitRankExchange(id, '0_1', 3);
  await closeRewardDialog();
  await expect(re.sendKfLimitRankExchange(id, '0_1', 18)).rejects.toThrow();
  re.clear();
  await DynamicActivityProxy.re.sendCmdGetDynamicActivityInfoReqMsg();
  await driver.until(() => contest()?.rankInfo !== undefined && contest(SKY)?.rankInfo !== undefined);
  const { exchanges, exchangesLeft, purse, stockOf, wares } = contest();
  expect([stockOf(wares[2]!), exchangesLeft(exchanges[0]!), purse.count]).toEqual([58, 17, 1600 - 90]);
});

it('grants the player rank reward and the server rank reward only once', async () => {
  const { activityId: id } = contest();
  await expect(re.sendKfLimitRankReward(id, RIVER, false)).rejects.toThrow();
  world.clock.leap(5 * DAY);
  await DynamicActivityProxy.re.sendCmdGetDynamicActivityInfoReqMsg();
  await driver.until(() => RPMgr.isShow(crossServerBadgePath(contest()?.type.functionOpenId)) && contest().isOver);
  await expect(re.sendKfLimitRankBuy(id, LOTUS, 1)).rejects.toThrow();
  await driver.open('KfLimitTimeConsumeRankRewardDialog', id);
  await driver.settle();
  const nth = (board: number): number => {
    const { bands, place } = contest().boards[board]!;
    return bands.findIndex(({ rank }) => place >= Number(rank.split('_')[0]) && place <= Number(rank.split('_')[1]));
  };
  await driver.tap(`list/${nth(0)}/btnTake`);
  await closeRewardDialog();
  await driver.tap('tab/1');
  await driver.tap(`list/${nth(1)}/btnTake`);
  await closeRewardDialog();
  expect(contest().boards.map(({ isPaid }) => isPaid)).toEqual([true, true]);
  await expect(re.sendKfLimitRankReward(id, RIVER, false)).rejects.toThrow();
  await expect(re.sendKfLimitRankReward(id, RIVER, true)).rejects.toThrow();
  expect(contest(SKY).boards[1]!.isPaid).toBe(false);
  // The player claimed three `HORSES` lamps in this contest. Three more came from the other contest after midnight.
  expect(ownedCount(player, HORSES)).toBe(6);
  expect(top()).toBe('KfLimitTimeConsumeRankRewardDialog');
});
