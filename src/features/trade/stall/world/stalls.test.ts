import { beforeEach, expect, it } from 'vitest';
import { eAttributeType } from '#framework/enums/talents';
import { CmdCode } from '#protocol/codes';
import { CmdKfRankType, CmdRankType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { addGuildMember, guildsOnServer, membersOf, removeGuildMember } from '#world/kit/guilds';
import { addPartner as joins, powerOf, recalculatePower, talentOf } from '#world/kit/partners';
import { botsOf } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import type { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { stallRef } from '../tables';
import { holdingAt, holdingsInStall, holdingsOf, marketsOf, STALL_COIN, startHolding } from './stalls/holdings';
import { scheduleRevengeRaid } from './stalls/life';
import { holderDefence, saveWounds } from './stalls/teams';
import { stallRankingEntries } from './stalls/weeks';

const game = setUpPlayer();

const send: Client['send'] = (code, body) => game.client.send(code, body);
const refused: Client['refuses'] = (code, body) => game.client.refuses(code, body);

const { minAtk, maxAtk, minHp, maxHp } = eAttributeType;
const STRENGTH = 100065;
/** Partner ids. Only 101 and 109 come from the country 江南, so these two earn a bonus on its streets. */
const TEAM = [101, 109, 102, 103, 105, 108];
const OTHERS = [104, 106, 107, 110, 111, 112];
const [FREE, GUILD, SINGLE] = [9001, 9004, 9002];
const STREET = loadRows(stallRef).filter(({ stallLevel }) => stallLevel === 1);

const freeStall = (): number =>
  STREET.map(({ stallRefId }) => stallRefId).find((stall) => !holdingAt(game.player, { stall, index: 1 }))!;
const coins = (): number => ownedCount(game.player, STALL_COIN);

beforeEach(() => {
  const { player } = game;
  player.record.level = 24;
  for (const id of [...TEAM, ...OTHERS]) {
    joins(player, id);
    // Make the player's partners strong enough to win every fight.
    Object.assign(talentOf(player, id)!, { level: 240, star: 8, starRefId: 40 });
  }
  recalculatePower(player);
  Object.assign(player.record.items, { [STRENGTH]: 20, [DIAMONDS]: 1000 });
  // Remove the bots' teams, so that only the test changes the stalls.
  for (const market of marketsOf(player)) market.holdings = [];
});

const attackStall = (stallRefId: number, talentRefId = TEAM) => send(CmdCode.StallBattle, { stallRefId, talentRefId });

it("pays a team's income once, after eight hours at a stall", async () => {
  const stall = freeStall();
  const before = coins();
  const { result, info } = await attackStall(stall);
  expect([result!.isVictory, info!.addition, ownedCount(game.player, STRENGTH)]).toEqual([true, 1000, 19]);
  game.clock.leap(90_000);
  const { infos } = await send(CmdCode.StallPageInfo, { stallArenaRefId: 1, stallPage: 1 });
  expect(infos.find(({ stallRefId }) => stallRefId === stall)!.stallInfo!.reward!.count).toBe(44);
  game.clock.leap(9 * HOUR);
  const { tips } = await send(CmdCode.KfStallTips);
  expect(tips).toMatchObject([{ stallRefId: stall, end: true, totalCount: 21_120 }]);
  expect(coins() - before).toBe(21_120);
  game.clock.leap(DAY);
  expect((await send(CmdCode.KfStallTips)).tips).toEqual([]);
  expect(coins() - before).toBe(21_120);
});

it('refuses attacks with incomplete teams or busy partners, and in locked areas', async () => {
  const stall = freeStall();
  expect(await refused(CmdCode.StallBattle, { stallRefId: stall, talentRefId: TEAM.slice(1) })).toBe(true);
  expect(await refused(CmdCode.StallBattle, { stallRefId: stall, talentRefId: [...TEAM.slice(1), 109] })).toBe(true);
  expect(await refused(CmdCode.StallBattle, { stallRefId: 3101, talentRefId: TEAM })).toBe(true);
  await attackStall(stall);
  expect(await refused(CmdCode.StallBattle, { stallRefId: stall, talentRefId: OTHERS })).toBe(true);
  expect(await refused(CmdCode.StallBattle, { stallRefId: freeStall(), talentRefId: TEAM })).toBe(true);
  expect(ownedCount(game.player, STRENGTH)).toBe(19);
});

it('refuses a second team below level 24', async () => {
  const { player } = game;
  player.record.level = 23;
  await attackStall(freeStall());
  expect(await refused(CmdCode.StallBattle, { stallRefId: freeStall(), talentRefId: OTHERS })).toBe(true);
  player.record.level = 24;
  await attackStall(freeStall(), OTHERS);
});

it('suggests a stall to attack only while six partners are free', async () => {
  const isFound = async (): Promise<boolean> => {
    const { kfInfo, info } = await send(CmdCode.KfStallSearch);
    return !!(kfInfo ?? info);
  };
  await attackStall(freeStall());
  expect(await isFound()).toBe(true);
  startHolding(game.player, { stall: freeStall(), index: 1 }, { partners: [OTHERS[0]!], team: 2 });
  expect(await isFound()).toBe(false);
});

it("extends a team's time at a stall at most three times", async () => {
  const stall = freeStall();
  await attackStall(stall);
  const before = coins();
  for (const _ of [1, 2, 3]) await send(CmdCode.StallDelayBuy, { type: 1, teamRefId: 1 });
  expect(await refused(CmdCode.StallDelayBuy, { type: 1, teamRefId: 1 })).toBe(true);
  expect(ownedCount(game.player, DIAMONDS)).toBe(940);
  game.clock.leap(13 * HOUR + 30 * 1000);
  expect(holdingsOf(game.player)).toHaveLength(1);
  expect((await send(CmdCode.StallReward, { stallRefId: stall, finish: true })).reward!.count).toBe(13 * 60 * 44);
  expect(coins() - before).toBe(13 * 60 * 44);
  expect(await refused(CmdCode.StallReward, { stallRefId: stall, finish: true })).toBe(true);
});

it("gives the winning attacker 30% of the income that a bot's stall has earned", async () => {
  const { player, world } = game;
  const neighbour = botsOf(player).at(-1)!;
  const stall = freeStall();
  const partners = [101, 109, 102, 103, 104, 105];
  for (const id of partners) joins(neighbour, id);
  startHolding(neighbour, { stall, index: 1 }, { partners, since: world.clock.now() - 100 * MINUTE });
  const before = coins();
  const { reward } = await attackStall(stall);
  expect([reward!.count, coins() - before]).toEqual([1380, 1380]);
  const { reports } = await send(CmdCode.KfStallBattleReport);
  expect(reports).toMatchObject([{ stallRefId: stall, win: true, atkPId: player.id, rewardCount: 1380 }]);
});

it("decides attacks on bots by power, not by the partners' attributes", async () => {
  const { player } = game;
  const trainingInfo = [minAtk, maxAtk, minHp, maxHp].map((attr) => ({ attr, value: 20_000 }));
  for (const id of TEAM) Object.assign(talentOf(player, id)!, { level: 1, star: 0, starRefId: 0, trainingInfo });
  recalculatePower(player);
  const neighbour = botsOf(player).reduce((a, b) => (powerOf(a) > powerOf(b) ? a : b));
  const stall = freeStall();
  startHolding(neighbour, { stall, index: 1 }, { partners: [101, 102, 103, 104, 105, 106] });
  expect(powerOf(neighbour)).toBeGreaterThan(powerOf(player));
  expect((await attackStall(stall)).result!.isVictory).toBe(false);
});

it('refuses an attack on a guild member who has just taken the stall', async () => {
  const { player, world, clock } = game;
  const [guild] = guildsOnServer(player);
  addGuildMember(guild!, player);
  const mate = membersOf(world, guild!).find(({ isNeighbour }) => isNeighbour)!;
  const stall = freeStall();
  for (const id of OTHERS) joins(mate, id);
  startHolding(mate, { stall, index: 1 }, { partners: OTHERS });
  expect(await refused(CmdCode.StallBattle, { stallRefId: stall, talentRefId: TEAM })).toBe(true);
  expect(ownedCount(player, STRENGTH)).toBe(20);
  // Players can attack a guild member's stall a few seconds after the member has taken the stall.
  clock.leap(5000);
  expect((await attackStall(stall)).result!.isVictory).toBe(true);
});

const attackNightStall = (index: number, talentRefId = TEAM, refId = GUILD) =>
  send(CmdCode.KfStallBattle, { refId, index, talentRefId });

it("conquers a guild's stall after winning a fight for each of its stars", async () => {
  const { player } = game;
  const [own, rivals] = guildsOnServer(player);
  const members = membersOf(player.world, rivals!).sort((a, b) => a.record.level - b.record.level);
  expect(await refused(CmdCode.KfStallBattle, { refId: GUILD, index: 1, talentRefId: TEAM })).toBe(true);
  addGuildMember(own!, player);
  const partners = [101, 102, 103, 104, 105, 106];
  for (const [i, one] of members.slice(0, 2).entries()) {
    for (const id of partners) joins(one, id);
    startHolding(one, { stall: GUILD, index: i + 1 }, { partners });
  }
  const { results, occupy, decRedStars } = await attackNightStall(1);
  expect([results.length, occupy, decRedStars]).toEqual([3, true, 3]);
  expect(holdingsInStall(player, GUILD).map(({ player: id, index }) => [id, index])).toEqual([[player.id, 1]]);
  // A player can hold only one place of a stall.
  expect(await refused(CmdCode.KfStallBattle, { refId: GUILD, index: 2, talentRefId: OTHERS })).toBe(true);
  const before = coins();
  game.clock.leap(10.5 * MINUTE);
  removeGuildMember(own!, player);
  expect([holdingsOf(player), coins() - before]).toEqual([[], 1890]);
});

it('heals wounded defenders on the night market within two hours', async () => {
  const { player, clock } = game;
  const [strongest] = botsOf(player);
  startHolding(strongest!, { stall: SINGLE, index: 1 }, { partners: [101, 102, 103, 104, 105, 106] });
  for (const id of OTHERS) Object.assign(talentOf(player, id)!, { level: 150, star: 0, starRefId: 0 });
  recalculatePower(player);
  const health = async (): Promise<number> => {
    const { stallInfos } = await send(CmdCode.KfStallInfo);
    const { talents } = stallInfos.find(({ refId }) => refId === SINGLE)!.teamInfos[0]!;
    const sum = (key: 'hp' | 'maxHp') => talents.reduce((all, one) => all + Number(one[key]), 0);
    return sum('hp') / sum('maxHp');
  };
  expect(await health()).toBe(1);
  expect((await attackNightStall(1, OTHERS, SINGLE)).occupy).toBe(false);
  const states = [await health()];
  for (const _ of [1, 2]) {
    clock.leap(HOUR);
    states.push(await health());
  }
  const [after, later, healed] = states;
  expect([after! < later!, later! < 1, healed]).toEqual([true, true, 1]);
});

it("reports only the health that an attack on a guild's stall took", async () => {
  const { player } = game;
  const [own, rivals] = guildsOnServer(player);
  addGuildMember(own!, player);
  const [strongest] = membersOf(player.world, rivals!).sort((a, b) => b.record.level - a.record.level);
  const holding = startHolding(strongest!, { stall: GUILD, index: 1 }, { partners: [101, 102, 103, 104, 105, 106] });
  saveWounds(player, holding, Array(6).fill(0.5));
  for (const id of OTHERS) Object.assign(talentOf(player, id)!, { level: 1, star: 0, starRefId: 0 });
  recalculatePower(player);
  expect((await attackNightStall(1, OTHERS)).occupy).toBe(false);
  const [report] = (await send(CmdCode.KfStallBattleReport)).reports;
  expect(report!.surHpPercent + report!.decHpPercent).toBe(50);
});

it('wounds a team further when a bot attacks it in vain', async () => {
  const { player, clock } = game;
  const since = clock.now() - 2 * HOUR;
  const place = { stall: FREE, index: 1 };
  // Bots never attack the player's first stall.
  startHolding(player, { stall: freeStall(), index: 1 }, { partners: OTHERS, since });
  const holding = startHolding(player, place, { partners: TEAM, team: 2, since });
  saveWounds(player, place, Array(TEAM.length).fill(0.1));
  scheduleRevengeRaid(botsOf(player)[0]!, { player: player.id }, 0);
  const { reports } = await send(CmdCode.KfStallBattleReport);
  expect(reports).toMatchObject([{ defPId: player.id, stallRefId: FREE, win: false }]);
  for (const { hp, maxHp } of holderDefence(player, holding).members) expect(hp / maxHp).toBeLessThan(0.09);
});

it("moves the players' stall income to last week's rankings on Monday", async () => {
  const { player, clock } = game;
  await attackStall(freeStall());
  await attackNightStall(1, OTHERS, FREE);
  clock.leap(9 * HOUR);
  const own = async (rankType: number) => (await send(CmdCode.StallRankInfo, { rankType })).myRank!;
  const night = async (type: number) => (await send(CmdCode.KfStallRankInfo, { type })).myRank!;
  const now = [await own(CmdRankType.stallRank), await night(CmdKfRankType.kfStallRank)];
  expect(now.map(({ myScore }) => Number(myScore))).toEqual([21_120, 8 * 60 * 60]);
  expect(await own(CmdRankType.stallLastRank)).toMatchObject({ myRank: 0 });
  clock.leap(7 * DAY);
  expect(Number((await own(CmdRankType.stallLastRank)).myScore)).toBe(21_120);
  expect(Number((await night(CmdKfRankType.kfStallLastRank)).myScore)).toBe(28_800);
  expect(await own(CmdRankType.stallRank)).toMatchObject({ myRank: 0 });
  // Joining a guild after the week has ended doesn't change last week's ranking of guilds.
  const board = { isNight: false, isLast: true, isGuild: true };
  const places = stallRankingEntries(player, board);
  addGuildMember(guildsOnServer(player)[0]!, player);
  expect(stallRankingEntries(player, board)).toEqual(places);
});

it('counts stall income for the week it was earned in, even if collected later', async () => {
  const { clock } = game;
  // Earn the income on Sunday, and collect it in the next week. The test's clock starts on a Monday.
  clock.leap(6 * DAY);
  await attackStall(freeStall());
  clock.leap(3 * DAY);
  const { myRank } = await send(CmdCode.StallRankInfo, { rankType: CmdRankType.stallLastRank });
  expect(Number(myRank!.myScore)).toBe(21_120);
});

it("lets bots attack the player's stalls at most twice a day", async () => {
  const { player, clock } = game;
  await attackStall(freeStall());
  let raids = 0;
  for (let day = 0; day < 6; day++) {
    if (holdingsOf(player).length === 0) await attackStall(freeStall()).catch(() => {});
    for (let hours = 0; hours < 24; hours += 2) clock.leap(2 * HOUR);
    const { reports } = await send(CmdCode.KfStallBattleReport);
    const today = reports.filter(({ defPId }) => defPId === player.id).length - raids;
    raids += today;
    if (day === 0) expect(today).toBe(0);
    expect(today).toBeLessThanOrEqual(2);
  }
  expect(raids).toBeGreaterThan(0);
});
