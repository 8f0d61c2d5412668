/*
 * Checks the guild war's client state against a fake server. `loadWar` prepares an answer and
 * requests it through `InvestProxy`, so the records pass through the real setters; the tests then
 * push broadcasts or call methods and read the results back. The war has to be loaded first,
 * because the proxy drops point and phase broadcasts while it has no state. Server, proxies and
 * player are set up anew before each test.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { registerProxies } from '#framework/facade/BaseProxy';
import { ExpireTimerProxy } from '#framework/time/ExpireTimerProxy';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerVO, InvestState } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { setUpViews } from '#tests/driver/setUpViews';
import { InvestProxy } from './InvestProxy';
import { InvestRankMgr } from './InvestRankMgr';

const [ME, GUILD, MINUTE, HOUR] = [7, 1, 60_000, 3_600_000];
const [POINT, NEAR] = [11, 12];
/** Cost per minute of a small map point. Servers of unknown age count as old, and old servers pay 4 times as much. */
const COST = 4 * 1_500_000;
const me = { playerId: ME, guildId: GUILD, playerName: '我' };
const rival = { playerId: 8, guildId: 2, playerName: '她' };
/**
 * Team ids combine the player id and the slot number: slot 1 of player 7 is 1000 * 7 + 1 = 7001,
 * which `getFirstTeamId` is expected to return for the first slot.
 */
const team = (n: number, ...ids: number[]) => ({
  id: 1000 * ME + n,
  talents: ids.map((talentId) => ({ talentId, operate: 100 })),
});
const talents = [101, 102, 103].map((talentId, i) => ({ talentId, operate: 100 + i, atkCount: 3 }));

let server: FakeServer;
const info = () => InvestProxy.re.getInvestInfoVO!;
const loadWar = async (more: object): Promise<void> => {
  server.answer(CmdCode.InvestInfo, { state: InvestState.fight, serverIds: [5], talentInfos: talents, ...more });
  await InvestProxy.re.sendInvestInfo();
};

beforeAll(setUpViews);
beforeEach(async () => {
  server = connectFakeServer();
  // `getShowTalentList` leaves out partners that `TalentProxy` doesn't know. Any truthy value is
  // enough to keep them in the list.
  vi.spyOn(TalentProxy.prototype, 'getTalentInfoVO').mockReturnValue({} as never);
  registerProxies([ExpireTimerProxy, TalentProxy, InvestProxy]);
  GlobalData.player = new PlayerData(new CmdPlayerVO({ playerId: ME, guildId: GUILD } as never));
});

it.each([
  ['no teams', [], [null], 7001],
  ['two of three teams have no members', [team(1, 101), team(2), team(3)], [7001, 7002], 7002],
  ['two teams, and a third one is possible', [team(1, 101), team(2, 102)], [7001, 7002, null], 7003],
  ['the maximum number of teams', [team(1, 101), team(2, 102), team(3, 103)], [7001, 7002, 7003], null],
])("lists the player's teams and at most one empty slot: %s", async (_, teamInfos, shown, first) => {
  await loadWar({ teamInfos });
  expect(
    info()
      .getShowTeamList()
      .map((one) => one && Number(one.id)),
  ).toEqual(shown);
  expect(info().getFirstTeamId()).toBe(first);
});

it('assigns partners to a map point until another player takes the point', async () => {
  const held = { refId: POINT, playerInfo: me, teamInfo: team(1, 101), coin: 30 * COST };
  await loadWar({ teamInfos: [team(1, 101), team(2, 102)], pointInfo: [held] });
  const bound = () =>
    info()
      .getShowTalentList()
      .map(({ talentId, pointId }) => [talentId, pointId]);
  // Sorted by group before strength: 103 has no team, 102 is in team 7002, and 101 comes last
  // because it's on a map point.
  expect(bound()).toEqual([
    [103, 0],
    [102, 0],
    [101, POINT],
  ]);
  // The point has no output record, so the end is counted from the current server time: floor(30 *
  // COST / COST) = 30 minutes. Rounding absorbs any milliseconds between the two clock readings.
  const end = InvestProxy.re.getPointInfoVO(POINT)!.outputEndTime - TimerUtils.serverTime;
  expect(Math.round(end / MINUTE)).toBe(30);

  // The rival's team also contains a partner 101. Partner ids are not unique to a player, so the
  // point must release the player's 101 without binding it again.
  server.tell(CmdCode.InvestPointBc, {
    vos: [{ refId: POINT, playerInfo: rival, teamInfo: { id: 8001, talents: [{ talentId: 101 }] } }],
    battleLogs: [{ atkInfo: rival, defInfo: me }],
  });
  expect(bound()).toEqual([
    [103, 0],
    [102, 0],
    [101, 0],
  ]);
  expect(
    info()
      .getHostilityList()
      .map(({ playerId }) => playerId),
  ).toEqual([8]);
});

it("lists a town's occupied map points by player, by guild and in total", async () => {
  await loadWar({});
  server.answer(CmdCode.InvestAllCity, {
    vos: [{ cityId: 1, weatherId: 1, weatherStartTime: TimerUtils.serverTime - 3 * HOUR }],
  });
  await InvestProxy.re.sendInvestAllCity();
  const city = InvestProxy.re.getCityInfoVO(1)!;
  const counts = () => city.getPointsArr().map((points) => points.length);
  // This holds only if weather 1 lasts at most 180 minutes, as it started three hours ago.
  expect([counts(), city.isWeather()]).toEqual([[0, 0, 0], false]);
  const mate = { ...rival, guildId: GUILD };
  const holders = [me, mate, rival];
  // Points 11, 12 and 13 go to the player, a guild member and a rival. The lists are nested, hence
  // 1, 2 and 3.
  server.tell(CmdCode.InvestPointBc, { vos: holders.map((playerInfo, i) => ({ refId: POINT + i, playerInfo })) });
  expect(counts()).toEqual([1, 2, 3]);
  server.tell(CmdCode.InvestPointBc, { vos: [{ refId: NEAR }] });
  expect(counts()).toEqual([1, 1, 2]);
});

it('gives a partner one attack back only after a full hour', async () => {
  const tired = (ago: number) => [{ talentId: 101, atkCount: 1, startResetTime: TimerUtils.serverTime - ago }];
  await loadWar({ talentInfos: tired(HOUR / 2) });
  info().atkCountRecovery(101);
  expect(info().getTalentVO(101)!.atkCount).toBe(1);
  await loadWar({ talentInfos: tired(HOUR) });
  info().atkCountRecovery(101);
  expect(info().getTalentVO(101)!.atkCount).toBe(2);
});

it("clears the guild war's ranking when the week ends", async () => {
  await loadWar({});
  server.answer(CmdCode.InvestRankInfo, {
    playerInfo: [
      { rank: 2, score: 5, playerInfo: rival },
      { rank: 1, score: 9, playerInfo: me },
      { rank: 3, score: 0 },
    ],
    myInfo: { rank: 1, score: 9, playerInfo: me },
  });
  await InvestProxy.re.sendInvestRankInfo();
  const board = InvestRankMgr.it.getRankDic(1)!;
  // Keys 1 and 2 are the ranks of the two players, whatever their order in the answer. The entry
  // without a player is left out, and key 0 holds an extra entry for which `getRankIsReward` is
  // true.
  expect([...board.keys()].sort()).toEqual([0, 1, 2]);
  expect([board.get(0)!.getRankIsReward(), board.get(1)!.isSelf, board.get(2)!.isSelf]).toEqual([true, true, false]);
  server.tell(CmdCode.InvestStateBc, { state: InvestState.show });
  expect([InvestRankMgr.it.myInfo, info().state]).toEqual([undefined, InvestState.show]);
});
