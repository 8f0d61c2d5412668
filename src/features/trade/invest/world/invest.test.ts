import { beforeEach, expect, it } from 'vitest';
import { EInvestLogType } from '#framework/enums/investment';
import { CmdCode } from '#protocol/codes';
import { CmdPayType, InvestState } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { DIAMONDS, MONEY, ownedCount } from '#world/kit/goods';
import { addGuildMember, guildOf, guildsOnServer, removeGuildMember } from '#world/kit/guilds';
import { addPartner as joins, talentsOf } from '#world/kit/partners';
import type { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { simulatePayment } from '#world/testing/simulatePayment';
import { InvestRefMgr } from '../InvestRefMgr';
import { pointItemId, teamIdOf } from './war/messages';
import { attackPoint, updateHoldings } from './war/points';
import { botTeams, fighterOf, warOf } from './war/war';

const game = setUpPlayer();
const RICH = 10 ** 12;
/** Money that a team pays per minute to hold a small map point. */
const MINUTE_COST = 1_500_000;
const SMALL = 1;
const [TEA, SPICE, FIRST_TITLE, GOLD_CARD] = [212101, 212105, 142101, 200012];
/** Time from the server's opening (Monday at noon) to the first fight of the guild war (Tuesday at 10:00). */
const FIRST_FIGHT = 14 * DAY + 22 * HOUR;

const send: Client['send'] = (code, body) => game.client.send(code, body);
const refused: Client['refuses'] = (code, body) => game.client.refuses(code, body);

const partners = (from = 0): number[] =>
  talentsOf(game.player)
    .slice(from, from + 3)
    .map(({ talentRefId }) => talentRefId!);
const team = (nth = 1): number => teamIdOf(game.player, nth);
const holds = () => warOf(game.player).holds;
const freePoint = (cities = InvestRefMgr.it.getCityRefs()): number =>
  cities.flatMap(({ refId }) => InvestRefMgr.it.getPointRefByType(refId, SMALL)).find(({ refId }) => !holds()[refId])!
    .refId;
const rivalPoint = (): number =>
  Number(Object.keys(holds()).find((id) => holds()[Number(id)]!.guild !== guildOf(game.player)!.id));

beforeEach(() => {
  const { player, clock } = game;
  // Set the level directly: `setStartLevel` would also add shops, whose income changes the player's money.
  player.record.level = 29;
  for (const id of [101, 102, 103, 104, 105, 106]) joins(player, id);
  player.record.items[MONEY] = RICH;
  addGuildMember(guildsOnServer(player)[3]!, player);
  clock.leap(FIRST_FIGHT);
});

const occupy = (pointId: number, coin = 30 * MINUTE_COST, nth = 1) =>
  send(CmdCode.InvestOccupy, { pointId, teamId: team(nth), coin });
const formTeam = (nth = 1) => send(CmdCode.InvestSaveTeam, { id: team(nth), talentId: partners(3 * (nth - 1)) });

it('switches the guild war between fight, truce and results during the week', async () => {
  const states: (string | undefined)[] = [];
  // Hours to advance before each request for the phase, from Tuesday 10:00 to Monday 14:00.
  for (const hours of [0, 14, 10, 14, 4 * 24 - 10, 14, 10]) {
    game.clock.leap(hours * HOUR);
    const { state } = await send(CmdCode.InvestInfo);
    states.push(InvestState[state]);
    if (state !== InvestState.fight) expect(Object.keys(holds())).toEqual([]);
  }
  expect(states).toEqual(['fight', 'truce', 'fight', 'truce', 'fight', 'show', 'show']);
});

it("produces goods until a team's money is spent, then withdraws the team", async () => {
  const { clock, player } = game;
  const war = warOf(player);
  await formTeam();
  // Keep the cost constant: no weather, no other teams, no simulated bots.
  Object.assign(war, { holds: {}, weather: {}, minute: Number.MAX_SAFE_INTEGER });
  const before = ownedCount(player, MONEY);
  const point = freePoint();
  await occupy(point);
  expect(before - ownedCount(player, MONEY)).toBe(30 * MINUTE_COST);
  clock.leap(10 * MINUTE);
  updateHoldings(player);
  expect(holds()[point]).toMatchObject({ coin: 20 * MINUTE_COST, goods: 100 });
  clock.leap(20 * MINUTE);
  updateHoldings(player);
  expect([holds()[point], before - ownedCount(player, MONEY), ownedCount(player, pointItemId(point))]).toEqual([
    undefined,
    30 * MINUTE_COST,
    300,
  ]);
  const { investLog } = await send(CmdCode.InvestLog, { type: EInvestLogType.Invest });
  expect(investLog.map(({ type }) => type)).toEqual([3, 1]);
});

it('charges a team for each minute on a map point, also after server downtime', async () => {
  const { clock, player } = game;
  await formTeam();
  for (let day = 0; day < 6; day++) {
    const before = ownedCount(player, MONEY);
    const lines = fighterOf(player).log.length;
    await occupy(freePoint(), 600 * MINUTE_COST);
    if (day === 2) clock.leap(DAY);
    else clock.skip(DAY);
    const spent = before - ownedCount(player, MONEY);
    const own = fighterOf(player).log.slice(0, fighterOf(player).log.length - lines);
    const minutes = own.reduce((sum, { totalTime = 0 }) => sum + totalTime / MINUTE, 0);
    const robbed = own.reduce((sum, { subCoin = 0 }) => sum + subCoin, 0);
    // The cost per minute ranges from 0.9 times the normal cost (clouds) to 1.5 times (rain in a crowded town).
    expect(spent - robbed).toBeGreaterThanOrEqual(0.9 * MINUTE_COST * (minutes - 1));
    expect(spent - robbed).toBeLessThanOrEqual(1.5 * MINUTE_COST * minutes);
    expect(own.map(({ time }) => time)).toEqual(own.map(({ time }) => time).sort((a, b) => b - a));
  }
});

it("restores the partners' attacks every hour, or immediately for diamonds", async () => {
  const { clock, player } = game;
  await formTeam();
  const attacks = async () => (await send(CmdCode.InvestInfo)).talentInfos.slice(0, 3).map(({ atkCount }) => atkCount);
  for (let i = 0; i < 3; i++) {
    const point = freePoint();
    await occupy(point);
    warOf(player).weather = {};
    await send(CmdCode.InvestEvacuation, { pointId: point });
  }
  expect(await attacks()).toEqual([0, 0, 0]);
  expect(await refused(CmdCode.InvestOccupy, { pointId: freePoint(), teamId: team(), coin: 30 * MINUTE_COST })).toBe(
    true,
  );
  clock.skip(HOUR);
  expect(await attacks()).toEqual([1, 1, 1]);
  player.record.items[DIAMONDS] = 130;
  await send(CmdCode.InvestBuyAtkCount);
  expect([await attacks(), ownedCount(player, DIAMONDS)]).toEqual([[2, 2, 2], 100]);
  clock.skip(HOUR);
  expect(await attacks()).toEqual([3, 3, 3]);
  expect([await refused(CmdCode.InvestBuyAtkCount), ownedCount(player, DIAMONDS)]).toEqual([true, 100]);
});

it('reserves a map point for five minutes for the winner of the battle', async () => {
  const { clock, player } = game;
  await formTeam();
  const war = warOf(player);
  Object.assign(war, { holds: {}, weather: {}, minute: Number.MAX_SAFE_INTEGER });
  const pointId = freePoint();
  await occupy(pointId);
  war.holds[pointId]!.coin = 1;
  attackPoint(botTeams(player).find(({ guild }) => guild !== guildOf(player)!.id)!, pointId, 30 * MINUTE_COST);
  const again = () => refused(CmdCode.InvestOccupy, { pointId, teamId: team(), coin: 30 * MINUTE_COST });
  expect(await again()).toBe(true);
  clock.leap(6 * MINUTE);
  expect(await again()).toBe(false);
});

it('refuses invalid guild war requests without taking any items', async () => {
  const { player } = game;
  await formTeam();
  await occupy(freePoint());
  const before = { ...player.record.items };
  const [point, rival, mine] = [freePoint(), rivalPoint(), partners()];
  const away = freePoint(InvestRefMgr.it.getCityRefs().slice(1));
  const wishes: (() => Promise<boolean>)[] = [
    () => refused(CmdCode.InvestOccupy, { pointId: rival, teamId: team(), coin: 30 * MINUTE_COST }),
    () => refused(CmdCode.InvestOccupy, { pointId: away, teamId: team(), coin: 30 * MINUTE_COST }),
    () => refused(CmdCode.InvestOccupy, { pointId: 999, teamId: team(), coin: 30 * MINUTE_COST }),
    () => refused(CmdCode.InvestOccupy, { pointId: point, teamId: team(2), coin: 30 * MINUTE_COST }),
    () => refused(CmdCode.InvestOccupy, { pointId: point, teamId: 1000 * 5 + 1, coin: 30 * MINUTE_COST }),
    () => refused(CmdCode.InvestOccupy, { pointId: point, teamId: team(), coin: -MINUTE_COST }),
    () => refused(CmdCode.InvestOccupy, { pointId: point, teamId: team(), coin: RICH }),
    () => refused(CmdCode.InvestEvacuation, { pointId: rival }),
    () => refused(CmdCode.InvestBreakupTeam, { id: team() }),
    () => refused(CmdCode.InvestSaveTeam, { id: team(2), talentId: mine }),
    () => refused(CmdCode.InvestSaveTeam, { id: team(2), talentId: [104, 104, 104] }),
    () => refused(CmdCode.InvestSaveTeam, { id: team(4), talentId: partners(3) }),
    () => refused(CmdCode.InvestDonate, { pointRefId: 1, itemRefId: 212101, count: -5 }),
    () => refused(CmdCode.InvestDonate, { pointRefId: 1, itemRefId: 212103, count: 1 }),
    () => refused(CmdCode.InvestRankReward),
    () => refused(CmdCode.InvestShopBuy, { refId: 1, count: 2 }),
    () => refused(CmdCode.InvestShopBuy, { refId: 3, count: 1 }),
  ];
  const answers = await Promise.all(wishes.map((wish) => wish()));
  expect(answers.map((no, i) => (no ? -1 : i)).filter((i) => i >= 0)).toEqual([]);
  expect(player.record.items).toEqual(before);
});

it("withdraws the player's teams when the player leaves the guild", async () => {
  const { player } = game;
  await formTeam();
  const before = ownedCount(player, MONEY);
  await occupy(freePoint());
  removeGuildMember(guildOf(player)!, player);
  expect([ownedCount(player, MONEY), Object.values(holds()).some((hold) => hold.player === player.id)]).toEqual([
    before,
    false,
  ]);
});

it('mails unclaimed rank rewards of the guild war on Tuesday', async () => {
  const { clock, player } = game;
  // The response contains the id of the guild's server even if the guild isn't ranked yet.
  const { myInfo: guild } = await send(CmdCode.InvestGuildRankInfo);
  expect([guild?.rank, guild?.guildInfo?.serverId]).toEqual([-1, player.record.serverId]);
  player.record.items[TEA] = 20_000_000;
  await send(CmdCode.InvestDonate, { pointRefId: 1, itemRefId: TEA, count: 20_000_000 });
  const { myInfo, playerInfo } = await send(CmdCode.InvestRankInfo, { index: 1, pageSize: 5 });
  expect([myInfo?.rank, Number(myInfo?.score), playerInfo.length]).toEqual([1, 20_000_000, 1]);
  clock.leap(5 * DAY + 14 * HOUR);
  const { reward } = await send(CmdCode.InvestRankReward);
  expect(reward[0]?.itemRefId).toBe(FIRST_TITLE);
  expect(await refused(CmdCode.InvestRankReward)).toBe(true);
  // The item is only sold to players with a high rank in last week's war. The player was first.
  player.record.items[SPICE] = 3000;
  expect(await refused(CmdCode.ShopPurchaseItem, { shopId: 37, shopItemRefId: 37_009, count: 1 })).toBe(false);
  clock.leap(DAY);
  const { email } = await send(CmdCode.EmailList);
  expect(email.filter(({ title }) => title === '城战奖励')).toHaveLength(1);
});

it('delivers guild war packs bought with real money, and counts them for the day', () => {
  const { player } = game;
  const before = ownedCount(player, GOLD_CARD);
  simulatePayment(player, 1006, CmdPayType.investType, '3');
  expect([ownedCount(player, GOLD_CARD) - before, fighterOf(player).today.packs]).toEqual([3, { 3: 1 }]);
});
