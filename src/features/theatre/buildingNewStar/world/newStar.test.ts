import { beforeEach, expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdBuildingStarNewPKResult } from '#protocol/net';
import { DAY, HOUR } from '#world/Clock';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { addPartner } from '#world/kit/partners';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const [HEAT, TICKET, COINS] = [100_124, 100_125, 100_096];
const FIRST = [501012, 506012, 508012];
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const TEA = [501103, 506103, 508103, 509103, 511103];
/** Partner of blue quality with two of the three character traits that match the first week's play. */
const CARDAMOM = 112;
const { TYPE_PK_LOST, TYPE_PK_WIN } = CmdBuildingStarNewPKResult;

const has = (id: number): number => ownedCount(game.player, id);
const ask: Client['send'] = (code, body) => game.client.send(code, body);
const info = () => ask(CmdCode.BuildingStarNewInfo);
const save = (clothingRefIds: number[], partners: number[] = []) =>
  ask(CmdCode.BuildingStarNewLineUpSave, { playerInfo: { clothingRefIds, partners, rankReward: true } });
const match = () => ask(CmdCode.BuildingStarNewPkMatch);
const board = (season = 0) => ask(CmdCode.BuildingStarNewHeatRankInfo, { season });
const play = async () => (await ask(CmdCode.BuildingStarNewPlayInfo)).play!;
const begin = (stageId: number) => ask(CmdCode.BuildingStarNewPlayStart, { stageId });
const hear = (chooseId = 0) => ask(CmdCode.BuildingStarNewPlayProcess, { chooseId });
const perform = (clothingRefId: number[]) => ask(CmdCode.BuildingStarNewPlayBattle, { clothingRefId });

async function winRole(tickets = 25): Promise<void> {
  await save(LANTERNS, [CARDAMOM]);
  grant(game.player, [{ id: TICKET, count: tickets }]);
  for (let i = 0; i < tickets; i++) await match();
}

/** Unlocks the theatre, and gives the player two outfits and a partner. */
beforeEach(async () => {
  const { player } = game;
  player.record.level = 25;
  grant(
    player,
    [...LANTERNS, ...TEA].map((id) => ({ id, count: 1 })),
  );
  addPartner(player, CARDAMOM);
  await ask(CmdCode.VipModuleChallengeCountList);
});

it("adds the partners' bonus to the outfit's score in an audition match", async () => {
  expect(await info()).toMatchObject({ globalInfo: { season: 1, refId: 1, status: 1 }, curRank: -1 });
  const scoreOf = async (clothes: number[]) => Number((await save(clothes)).playerInfo!.clothingScore);
  expect([await scoreOf(FIRST), await scoreOf(LANTERNS)]).toEqual([360, 1782]);
  // The server ignores the `rankReward` that the client sends.
  expect((await save(LANTERNS, [CARDAMOM])).playerInfo).toMatchObject({ partners: [CARDAMOM], rankReward: false });
  const { self } = await match();
  expect(self).toMatchObject({ totalScore: 1835, clothingScore: 1782, partnerPercent: 300, clothingRefId: LANTERNS });
});

it.each([
  ["clothes that the player doesn't own", [...LANTERNS.slice(1), 501124], []],
  ["a partner that the player doesn't have", LANTERNS, [116]],
  ['the same partner twice', LANTERNS, [CARDAMOM, CARDAMOM]],
])('rejects a line-up for the auditions with %s', async (_, clothes, partners) => {
  await expect(save(clothes, partners)).rejects.toBeDefined();
  expect((await info()).playerInfo).toMatchObject({ clothingRefIds: [], partners: [] });
});

it('grants ranking points for each audition match', async () => {
  await expect(match()).rejects.toBeDefined();
  await save(LANTERNS, [CARDAMOM]);
  const tickets = has(TICKET);
  const { changeHeat, enemy, originHeat, result, self } = await match();
  const total = Number(enemy!.totalScore);
  expect([result, changeHeat]).toEqual(total < 1835 ? [TYPE_PK_WIN, 30] : [TYPE_PK_LOST, 5]);
  expect([originHeat, has(HEAT), has(TICKET)]).toEqual([0, changeHeat, tickets - 1]);

  const { myInfos, players } = await board();
  expect(myInfos).toMatchObject({ rank: self!.rank, score: changeHeat });
  expect(players[self!.rank - 1]).toMatchObject({ playerId: game.player.id, score: changeHeat });
  expect(new Set(players.map(({ serverId }) => serverId)).size).toBeGreaterThan(1);

  const [report] = (await ask(CmdCode.BuildingStarNewBattleReport)).reports;
  expect(report).toMatchObject({ pkResult: result, changeHeat, enemy: { totalScore: total } });
  const { target } = await ask(CmdCode.BuildingStarNewViewReportTarget, { uniqueId: report!.uniqueId });
  expect(target).toMatchObject({ playerName: enemy!.playerName, totalScore: total });
  deduct(game.player, [{ id: TICKET, count: has(TICKET) }]);
  await expect(match()).rejects.toBeDefined();
});

it('finds an opponent on Monday, when the ranking is still empty', async () => {
  const { clock } = game;
  clock.leap(clock.startOf(clock.dayOf() + 7) - clock.now());
  await save(LANTERNS);
  expect((await board()).players).toEqual([]);
  expect(await match()).toMatchObject({ self: { rank: 1 }, enemy: { rank: -1 } });
});

it('adds a match report for the challenged opponent, too', async () => {
  await winRole();
  const heat = has(HEAT);
  const [rival, challenger] = await Client.enter(game.world, 'b');
  challenger.record.level = 25;
  grant(
    challenger,
    [...LANTERNS, TICKET].map((id) => ({ id, count: 100 })),
  );
  await rival.send(CmdCode.BuildingStarNewLineUpSave, { playerInfo: { clothingRefIds: LANTERNS } });
  const reports = async () => (await ask(CmdCode.BuildingStarNewBattleReport)).reports;
  const meets = async () => (await rival.send(CmdCode.BuildingStarNewPkMatch)).enemy!.playerName === her;
  const her = game.player.record.nickname;
  for (let i = 0; !(await meets()); i++) if (i === 90) throw new Error('the opponent was not found in 90 attempts');
  expect((await reports()).at(-1)).toMatchObject({
    pkResult: TYPE_PK_WIN,
    changeHeat: 0,
    enemy: { playerName: challenger.record.nickname, totalScore: 1782 },
  });
  expect([has(HEAT), (await board()).myInfos!.score]).toEqual([heat, heat]);
});

it("opens the week's play on Friday for a player who has won a role", async () => {
  await winRole();
  expect((await play()).difficulty).toBe(0);
  await expect(begin(1)).rejects.toBeDefined();
  game.clock.leap(4 * DAY);
  for (const late of [match, () => save(TEA)]) await expect(late()).rejects.toBeDefined();
  expect((await play()).difficulty).toBeGreaterThan(0);

  await expect(begin(2)).rejects.toBeDefined();
  await begin(1);
  await expect(perform(LANTERNS)).rejects.toBeDefined();
  expect((await hear(2)).play).toMatchObject({ curStage: 1, passPlot: true, buffIds: [1] });
  expect((await perform(FIRST)).play).toMatchObject({ curStage: 1, stages: [] });
  const first = { stageId: 1, score: 1870, star: 2 };
  expect((await perform(LANTERNS)).play).toMatchObject({ curStage: 0, stages: [first] });
  await begin(1);
  await hear();
  expect((await perform(LANTERNS)).play!.stages).toMatchObject([first]);

  await begin(2);
  await hear();
  await perform(TEA);
  await begin(3);
  await hear();
  await perform(LANTERNS);
  await begin(4);
  const end = await hear();
  expect(end.play).toMatchObject({ end: true, curStage: 0 });
  expect(end.play!.stages).toHaveLength(3);
  await expect(begin(4)).rejects.toBeDefined();

  const claim = (rewardId: number) => ask(CmdCode.BuildingStarNewPlayScoreReward, { rewardId });
  const coins = has(COINS);
  expect((await claim(1)).play!.rewardIds).toEqual([1]);
  expect(has(COINS)).toBe(coins + 20);
  for (const refused of [1, 4]) await expect(claim(refused)).rejects.toBeDefined();
});

it("pays the reward for the rank in the week's auditions only once", async () => {
  const claim = () => ask(CmdCode.BuildingStarNewGainRankReward);
  await winRole();
  await expect(claim()).rejects.toBeDefined();
  game.clock.leap(4 * DAY);
  const { rank } = (await board()).myInfos!;
  expect((await info()).canRankReward).toBe(true);
  const coins = has(COINS);
  expect((await claim()).playerInfo!.rankReward).toBe(true);
  expect(has(COINS)).toBeGreaterThan(coins);
  await expect(claim()).rejects.toBeDefined();

  const tell = vi.spyOn(game.player, 'tell');
  game.clock.leap(3 * DAY);
  expect(tell.mock.calls.find(([code]) => code === CmdCode.BuildingStarNewInfoBc)?.[1]).toMatchObject({
    globalInfo: { season: 2, refId: 2 },
    playerInfo: { clothingRefIds: [], rankReward: false },
  });
  expect([(await info()).curRank, has(HEAT)]).toEqual([-1, 0]);
  expect((await board(1)).myInfos!.rank).toBe(rank);
  const { infos } = await ask(CmdCode.BuildingStarNewRankTopHistory);
  expect(infos).toHaveLength(1);
  expect(infos[0]).toMatchObject({
    playName: '灯下奇缘',
    top: { playerName: (await board(1)).players[0]!.playerName },
  });
  expect(infos[0]!.top!.clothingRefId.length).toBeGreaterThan(2);
});

it("mails unclaimed rewards of the week's auditions when a new week begins", async () => {
  await winRole();
  game.clock.leap(7 * DAY);
  await info();
  game.clock.leap(7 * DAY);
  await info();
  const letters = (await ask(CmdCode.EmailList)).email.filter(({ title }) => title.includes('新星'));
  expect(letters.map(({ attachment }) => attachment)).toEqual([expect.stringContaining(`1_${COINS}_`)]);
});

it('limits notifications about being overtaken in the ranking to one per two hours', async () => {
  await winRole(5);
  const tell = vi.spyOn(game.player, 'tell');
  const told = () => tell.mock.calls.filter(([code]) => code === CmdCode.BuildingStarNewHeatRankDownBc).length;
  game.clock.skip(2 * DAY);
  expect(told()).toBeGreaterThan(0);
  expect(told()).toBeLessThanOrEqual((2 * DAY) / (2 * HOUR));
  game.clock.skip(3 * DAY);
  const before = told();
  game.clock.skip(DAY);
  expect(told()).toBe(before);
});
