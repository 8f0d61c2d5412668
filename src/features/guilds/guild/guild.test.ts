import { beforeEach, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { share } from '#framework/util/share';
import { CmdCode } from '#protocol/codes';
import { CmdApplyAction, CmdMemberType, CmdPlayerVO } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { setUpViews } from '#tests/driver/setUpViews';
import { loadRows } from '#world/kit/tables';
import { GuildProxy } from './GuildProxy';
import {
  bossHpPercent,
  canBecomePresident,
  countryBonuses,
  eGuildLog,
  eGuildSkill,
  isGuildNameValid,
  skillEffect,
  skillUnlockLevel,
} from './GuildRules';
import { guildSkillLevelLimitRef, guildSkillLevelRef, guildSkillRef } from './tables';

const { PRESIDENT, VICE_PRESIDENT, MEMBER } = CmdMemberType;
const [SHOP, ME] = [3, 7];
const limits = loadRows(guildSkillLevelLimitRef);
const rows = { skill: loadRows(guildSkillRef).get, level: loadRows(guildSkillLevelRef).get, limit: limits.get };
/** All technologies, each at the highest level that guild level 4 allows. */
const learnt = limits
  .filter(({ refId }) => refId === 4)
  .map(({ guildSkillRefId: refId, maxLevel: level }) => ({ refId, level }));

it('applies technologies to hiring prices and construction rewards', () => {
  expect(share(1000, 10_000 - skillEffect(rows, learnt, eGuildSkill.hiring, SHOP))).toBe(930);
  expect(share(400, 10_000 + skillEffect(rows, learnt, eGuildSkill.building))).toBe(456);
  expect(skillEffect(rows, [], eGuildSkill.building)).toBe(0);
});

it("limits technology bonuses for partners by the guild's level", () => {
  const gain = (guildLevel: number) => countryBonuses(rows, learnt, 1, guildLevel)[0];
  expect([1, 3, 5].map(gain)).toEqual([
    [1, 0, 0],
    [1, 0, 400],
    [1, 0, 700],
  ]);
  expect(skillUnlockLevel(limits)).toBe(2);
});

it.each([
  [0, 100],
  [99, 99.9],
  [2000, 99.6],
  [120_000, 75],
  [479_999, 0.1],
  [480_000, 0],
  [500_000, 0],
])("subtracts %i damage from a guild boss's 480,000 hit points, leaving %f percent", (damage, left) => {
  expect(bossHpPercent(480_000, damage)).toBe(left);
});

it.each([
  ['六个汉字的名', true],
  ['七个汉字的名字', false],
  ['twelveletter', true],
  ['a b c', false],
  [' 花信', false],
])('checks whether "%s" is a valid guild name: %s', (name, fits) => expect(isGuildNameValid(name, 4, 12)).toBe(fits));

it('allows only vice presidents who were online recently to become president', () => {
  const deputy = { type: VICE_PRESIDENT, online: false, offlineTime: 1000 };
  expect([5999, 6000].map((now) => canBecomePresident(deputy, now, 5000))).toEqual([true, false]);
  expect(canBecomePresident({ ...deputy, type: MEMBER, online: true }, 0, 5000)).toBe(false);
});

let server: FakeServer;
const told = vi.fn();
vi.spyOn(FightUtil, 'changeProfit').mockImplementation((change) => change());

await setUpViews();
beforeEach(async () => {
  server = connectFakeServer();
  registerProxies([GuildProxy]);
  GlobalData.player = new PlayerData(new CmdPlayerVO({ playerId: ME } as never));
  const baseInfo = { guildId: 77n as never, level: 3, memberCount: 3, autoApply: true };
  server.answer(CmdCode.GuildInfo, { guildInfo: { baseInfo, dailyGuildExp: 90 }, type: VICE_PRESIDENT });
  server.answer(CmdCode.GuildApplyList, { players: [{ playerId: 4 }, { playerId: 5 }] });
  server.answer(CmdCode.GuildMemberList, {
    members: [
      { baseInfo: { playerId: ME }, type: VICE_PRESIDENT, makeMoneySpeed: 10 },
      { baseInfo: { playerId: 2, nickname: 'a<b' }, type: MEMBER, makeMoneySpeed: 5 },
    ],
  });
  await GuildProxy.re.sendGuildInfoReqMsg();
  await GuildProxy.re.sendGuildMemberListReqMsg();
  told.mockClear();
});

it('ignores empty fields in broadcasts of guild changes', async () => {
  const { re } = GuildProxy;
  server.tell(CmdCode.GuildChangeBaseInfoBc, { guildOptInfo: { autoApply: false, dailyGuildExp: 0, level: 4 } });
  expect(re.guildInfoData).toMatchObject({ dailyGuildExp: 90, baseInfo: { autoApply: true, level: 4 } });
  server.answer(CmdCode.GuildChangeBaseInfo, ({ type, param }) => ({ type, param }));
  await re.sendGuildChangeBaseInfoReqMsg(5, 'false');
  expect(re.guildInfoData!.baseInfo!.autoApply).toBe(false);
});

it('reloads the guild after a change of its profile, even without a declaration', () => {
  const requests = (): number => server.askedFor(CmdCode.GuildInfo).length;
  const before = requests();
  server.tell(CmdCode.GuildChangeBaseInfoBc, { guildOptInfo: { memberCount: 4 } });
  expect(requests()).toBe(before);
  server.tell(CmdCode.GuildChangeBaseInfoBc, { guildOptInfo: { badgeRefId: 2, declaration: '', autoApply: false } });
  expect(requests()).toBe(before + 1);
});

it('requests the member list when the player joins a guild', async () => {
  GlobalData.player.guildId = 0;
  const before = server.askedFor(CmdCode.GuildMemberList).length;
  await GuildProxy.re.sendGuildInfoReqMsg();
  expect(server.askedFor(CmdCode.GuildMemberList)).toHaveLength(before + 1);
});

it('increases the member count after the player has admitted one applicant', async () => {
  const { re } = GuildProxy;
  server.answer(CmdCode.GuildProcessApply, ({ type, targetId }) => ({ type, targetId }));
  await re.sendGuildProcessApplyReqMsg(CmdApplyAction.ALLOW, 4);
  expect([re.applyListData.length, re.guildInfoData!.baseInfo!.memberCount]).toEqual([1, 4]);
  await re.sendGuildProcessApplyReqMsg(CmdApplyAction.ALLOW_ALL);
  expect([re.applyListData.length, re.guildInfoData!.baseInfo!.memberCount]).toEqual([0, 4]);
});

it('refreshes president, technologies and applicants after guild broadcasts', () => {
  const { re } = GuildProxy;
  server.tell(CmdCode.GuildMemberTypeBc, { guildId: 77, targetId: 2, type: PRESIDENT });
  expect(re.guildInfoData!.baseInfo).toMatchObject({ presidentId: 2, presidentName: 'a<b' });
  server.tell(CmdCode.GuildLogInfoBc, { logInfo: { refId: eGuildLog.skill, content: '' } });
  expect(server.askedFor(CmdCode.GuildSkillList)).toHaveLength(1);
  const before = server.askedFor(CmdCode.GuildApplyList).length;
  server.tell(CmdCode.GuildLogInfoBc, { logInfo: { refId: eGuildLog.applied, content: '' } });
  expect(server.askedFor(CmdCode.GuildApplyList)).toHaveLength(before + 1);
});

it.each([
  ['an officer expels the player', () => server.tell(CmdCode.GuildExitBc, { playerId: ME })],
  ['the server removes the player', () => server.tell(CmdCode.GuildExit, {})],
  ['the player leaves', () => GuildProxy.re.sendGuildExitReqMsg()],
])("clears the guild's data and notifies listeners once when %s", async (_, leave) => {
  AppFacade.it.listen(told, {
    [CmdCode.GuildExit]: () => told('exit'),
    [NotifyName.FIGHT_ATTR_CHANGE]: () => told('strength'),
  });
  server.tell(CmdCode.GuildExitBc, { playerId: 2 });
  expect([GuildProxy.re.guildMemberListData.length, GuildProxy.re.guildInfoData!.baseInfo!.memberCount]).toEqual([
    1, 2,
  ]);
  await leave();
  const { re } = GuildProxy;
  expect([GlobalData.player.guildId, re.guildInfoData, re.guildMemberListData]).toEqual([0, null, []]);
  expect(told.mock.calls).toEqual([['exit'], ['strength']]);
  AppFacade.it.news.release(told);
});
