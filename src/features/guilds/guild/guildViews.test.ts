import { expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eAttributeType } from '#framework/enums/talents';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType } from '#protocol/net';
import { logInAgain } from '#tests/driver/enter';
import { driver } from '#tests/driver/headless';
import { closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import type { GuildBuildDialogUI } from '#ui/guild/GuildBuildDialog';
import type { GuildChairmanTransferListDialogUI } from '#ui/guild/GuildChairmanTransferListDialog';
import type { GuildConstructHistoryDialogUI } from '#ui/guild/GuildConstructHistoryDialog';
import type { GuildDetailedInfoDialogUI } from '#ui/guild/GuildDetailedInfoDialog';
import type { GuildDungeonViewUI } from '#ui/guild/GuildDungeonView';
import type { GuildHallDialogUI } from '#ui/guild/GuildHallDialog';
import type { GuildInfoViewUI } from '#ui/guild/GuildInfoView';
import type { GuildMainViewUI } from '#ui/guild/GuildMainView';
import type { GuildMemberListViewUI } from '#ui/guild/GuildMemberListView';
import type { IndustryMainUI } from '#ui/industry/IndustryMain';
import { HOUR } from '#world/Clock';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import {
  addGuildMember,
  broadcastGuildChange,
  type Guild,
  guildOf,
  guildsOnServer,
  isGuildFull,
  memberCountOf,
  membersOf,
  presidentOf,
  removeGuildMember,
  setMemberJob,
} from '#world/kit/guilds';
import { everyoneOnServer, isBackgroundBot, requirePlayer } from '#world/kit/people';
import type { Player } from '#world/Player';
import { setStartLevel } from '#world/testing/past';
import { guildConstructionBadges, guildCtrlFn } from './badges';
import { constructionOptions } from './building';
import { GuildConst } from './GuildConst';
import { listedGuilds } from './GuildListVO';
import { GuildProxy } from './GuildProxy';
import { GuildConstructionRefMgr } from './GuildRefs';
import { guildJobName } from './GuildRoles';
import { eGuildLog, MAX_REMINDERS } from './GuildRules';
import { guildBosses } from './trial';
import { CONSTRUCTION_MATERIALS, type GuildBuildMoneyItem } from './view/item/GuildBuildMoneyItem';
import { requestHandlers } from './world/guildWork';

const [DIAMONDS, CONTRIBUTION, CHALLENGES] = [100002, 100050, 100051];
const { PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER } = CmdMemberType;

const { player, world } = await startTestGame((world) => {
  setStartLevel(world, 15);
  world.events.on('created', ({ record }) => {
    record.vipLevel = 1;
    Object.assign(record.items, { [DIAMONDS]: 2000, [CONTRIBUTION]: 5000, [CHALLENGES]: 3 });
  });
});
const viewOf = <U>(name: string): U => ViewMgr.it.getMediator(name)!.view as U;
const close = async (): Promise<void> => {
  for (const open of driver.views().slice(1).reverse()) await driver.closeView(open);
};

it('applies to a guild that the player found by search', async () => {
  const guild = guildsOnServer(player).find((one) => !one.autoApply && !isGuildFull(one))!;
  await driver.open('GuildListDialog');
  await driver.until(() => GuildProxy.re.guildListInfoData !== null);
  await GuildProxy.re.sendGuildApplyReqMsg(guild.id);
  await driver.type('inputSearch', `${guild.id}`);
  await driver.tap('btnSearch');
  await driver.until(() => driver.views().at(-1) === 'GuildSearchDialog');
  await driver.tap('btnApply');
  await driver.until(() => driver.views().at(-1) === 'GuildListDialog');
  expect(guild.applicants).toContain(player.id);
  await GuildProxy.re.sendGuildCancelApplyReqMsg(guild.id);
  await driver.open('GuildDetailedInfoDialog', [guild.id, true]);
  const { lbTitle } = viewOf<GuildDetailedInfoDialogUI>('GuildDetailedInfoDialog').president;
  await driver.until(() => lbTitle.text === `会长  Lv.${presidentOf(world, guild).record.level}`);
  await close();
});

it('charges for a new guild, and opens its main view', async () => {
  GetWayMgr.it.pushMediatorOfId(eOpenRefId.guild);
  await driver.until(() => driver.views().includes('GuildListDialog'));
  await driver.tap('btnCreateGuild');
  await driver.until(() => driver.views().includes('GuildCreateDialog'));
  viewOf<{ inputName: { text: string } }>('GuildCreateDialog').inputName.text = '春风会';
  await driver.tap('btnCreate');
  await driver.until(() => driver.views().includes('GuildMainView'));
  await driver.until(() => viewOf<GuildMainViewUI>('GuildMainView').lbName.text === '春风会');
  expect(driver.views()).not.toContain('GuildListDialog');
  expect([player.record.items[DIAMONDS], GlobalData.player.guildId]).toEqual([1500, guildOf(player)!.id]);
  expect(viewOf<GuildMainViewUI>('GuildMainView').imgTrial.lbClosed.text).toBe('商会2级后开启');
});

it("loads the player's guild again at the next login", async () => {
  GameMgr.it.forceExitGame();
  expect(GuildProxy.re.guildInfoData).toBeNull();
  await logInAgain(driver);
  await driver.until(() => GuildProxy.re.guildInfoData?.baseInfo?.name === '春风会');
  expect(GuildProxy.re.powerType).toBe(PRESIDENT);
});

it('shows the construction badge again after the cooldown', async () => {
  const isCalled = (): boolean => RPMgr.isShow(guildConstructionBadges.path('BUILD'));
  await driver.until(isCalled);
  await GuildProxy.re.sendGuildConstructReqMsg(1);
  await driver.until(() => !isCalled());
  world.clock.leap(HOUR);
  await syncServerTime();
  await driver.until(isCalled);
});

it('offers a way of guild construction for free if its price is 0', () => {
  const { it: ways } = GuildConstructionRefMgr;
  const free = { ...ways.getGuildConstructionRefById(1)!, cost: `1_${DIAMONDS}_0` };
  const row = vi.spyOn(ways, 'getGuildConstructionRefById').mockReturnValue(free);
  expect(constructionOptions()[0]!.price).toBeNull();
  row.mockRestore();
});

it('lowers the hiring price in the open shop after a technology upgrade', async () => {
  const guild = guildOf(player)!;
  guild.exp = 40_000;
  await GuildProxy.re.askAll();
  await close();
  await driver.open('IndustryMain', [1]);
  const price = (): number => {
    const text = viewOf<IndustryMainUI>('IndustryMain').labWorketNum.text as string;
    return Number.parseFloat(text) * (text.endsWith('万') ? 10_000 : 1);
  };
  const before = price();
  const [partner] = TalentProxy.re.talentInfoVOs;
  const strength = (): number => FightUtil.getTalentFightValue(partner!.talentRefId, eAttributeType.operate);
  const weaker = strength();
  for (const skill of [...Array(10).fill(2), 10, 10, 11, 11, 12, 12, 13, 13])
    await GuildProxy.re.sendGuildSkillLevelUpReqMsg(skill);
  // Allow for rounding: the label shows the price in units of 10,000 with one decimal.
  expect(price() / before).toBeCloseTo(0.9, 1);
  expect(strength()).toBeGreaterThan(weaker);
  await close();
});

it("updates the guild boss's hit points and the damage ranking after an attack", async () => {
  await driver.open('GuildDungeonView');
  const ui = viewOf<GuildDungeonViewUI>('GuildDungeonView');
  await driver.until(() => ui.lblValue.text === '100%');
  await driver.tap('btnChanllenge');
  await driver.until(() => driver.views().some((name) => name.startsWith('Fight')));
  await driver.until(() => ui.listRank.getItem(0) !== null);
  expect(Number.parseInt(ui.lblValue.text as string, 10)).toBeLessThan(100);
  expect(ui.listRank.getItem(0).getNickname()).toBe(player.record.nickname);
  const { lblName } = ui.listRank.getCell(0)!;
  lblName.text = '百花深处的掌柜';
  expect(lblName.fullWidth).toBeLessThanOrEqual(lblName.width);
  const [first, second] = guildBosses();
  driver.answer(CmdCode.GuildBossUpdateBc, { bossInfo: { refId: second!.refId, guildBossDeadIds: [first!.refId] } });
  await driver.until(() => ui.imgDead.visible);
  expect([ui.listZj.selectedIndex, ui.btnGet.gray]).toEqual([0, false]);
  // No attacks are for sale after the last boss has been defeated.
  const all = guildBosses().map(({ refId }) => refId);
  driver.answer(CmdCode.GuildBossUpdateBc, { bossInfo: { refId: all.at(-1)!, guildBossDeadIds: all } });
  deduct(player, [{ id: CHALLENGES, count: ownedCount(player, CHALLENGES) }]);
  await closeViewsAbove('GuildDungeonView');
  await waitForText('lblTimes', '0');
  const tips = vi.spyOn(UIHelper, 'showTips');
  await driver.tap('btnSweep');
  expect(tips).toHaveBeenLastCalledWith(Language.c37);
  await close();
});

/** Gives the player this job in the guild, and fills the other jobs with bots. Returns all other members. */
function assignJobs(job: CmdMemberType): readonly Player[] {
  const guild = guildOf(player)!;
  const free = everyoneOnServer(world, player.record.serverId).filter((one) => isBackgroundBot(one) && !guildOf(one));
  if (memberCountOf(guild) === 1) for (const one of free.slice(0, 4)) addGuildMember(guild, one);
  const others = membersOf(world, guild)
    .filter((one) => one !== player)
    .sort((a, b) => a.id - b.id);
  setMemberJob(guild, player, job);
  for (const [i, one] of others.entries()) setMemberJob(guild, one, i === 0 && job === PRESIDENT ? MEMBER : i + 1);
  return others;
}

const named = (rights: Readonly<Record<string, boolean>>): string[] => Object.keys(rights).filter((one) => rights[one]);

/** Guild rights that the views give the player, according to their buttons and tabs. */
async function offeredRights(): Promise<string[]> {
  await driver.open('GuildHallDialog');
  const { btnChangeName, btnChangeChairman } = viewOf<GuildInfoViewUI>('GuildInfoView');
  const { tab } = viewOf<GuildHallDialogUI>('GuildHallDialog');
  const isOpen = (index: number): boolean => {
    tab.selectedIndex = index;
    return tab.selectedIndex === index;
  };
  const applications = isOpen(2);
  isOpen(1);
  const { listMember, btnRecruit } = viewOf<GuildMemberListViewUI>('GuildMemberListView');
  await driver.until(() => listMember.array.length === memberCountOf(guildOf(player)!));
  const manages = (job: CmdMemberType): boolean =>
    listMember.array.some(({ title, buttons }) => title === guildJobName(job) && !!buttons?.length);
  await driver.open('GuildConstructHistoryDialog');
  const { btnTipAll } = viewOf<GuildConstructHistoryDialogUI>('GuildConstructHistoryDialog');
  const rights = {
    signs: btnChangeName.visible,
    applications,
    posts: !btnRecruit.gray,
    reminders: btnTipAll.visible,
    deputies: manages(VICE_PRESIDENT),
    elite: manages(ELITE),
    members: manages(MEMBER),
    succession: btnChangeChairman.visible,
  };
  await close();
  return named(rights);
}

/** Rights that the server grants to the player. Found by sending a request for each right. */
async function grantedRights([, deputy, elite, member]: readonly Player[]): Promise<string[]> {
  const { re } = GuildProxy;
  const does = (asked: Promise<unknown>): Promise<boolean> =>
    asked.then(
      () => true,
      () => false,
    );
  const turns = (one: Player | undefined, job: CmdMemberType) => does(re.sendGuildNominateReqMsg(one!.id, job));
  return named({
    signs: await does(re.sendGuildChangeBaseInfoReqMsg(GuildConst.GUILD_INFO_CHANGE_TYPE_ANNOUNCEMENT, '早')),
    applications: await does(re.sendGuildApplyListReqMsg()),
    posts: await does(re.sendGuildRecruit()),
    reminders: await does(re.sendGuildConstructTips(0, guildOf(player)!.id)),
    deputies: (await turns(deputy, ELITE)) && (await turns(deputy, VICE_PRESIDENT)),
    elite: await turns(elite, MEMBER),
    members: await turns(member, ELITE),
    succession: await turns(deputy, PRESIDENT),
  });
}

it.each([
  [PRESIDENT, ['signs', 'applications', 'posts', 'reminders', 'deputies', 'elite', 'members', 'succession']],
  [VICE_PRESIDENT, ['signs', 'applications', 'posts', 'reminders', 'elite', 'members']],
  [ELITE, []],
  [MEMBER, []],
])('shows only the guild controls that the server allows for job %i (1 = president)', async (job, rights) => {
  const others = assignJobs(job);
  await driver.until(() => GuildProxy.re.powerType === job);
  expect(await offeredRights()).toEqual(rights);
  expect(await grantedRights(others)).toEqual(rights);
});

it('updates announcement and member list after changes by other officers', async () => {
  const guild = guildOf(player)!;
  const newcomer = everyoneOnServer(world, player.record.serverId).find(
    (one) => isBackgroundBot(one) && !guildOf(one),
  )!;
  setMemberJob(guild, player, VICE_PRESIDENT);
  await driver.open('GuildHallDialog');
  guild.bulletin = '今晚八点见';
  broadcastGuildChange(world, guild, { declaration: guild.declaration });
  await waitForText('lbAnnouncement', guild.bulletin);
  await driver.tap('GuildHallDialog/tab/1');
  const { listMember } = viewOf<GuildMemberListViewUI>('GuildMemberListView');
  await driver.until(() => listMember.length === memberCountOf(guild));
  addGuildMember(guild, newcomer);
  await driver.until(() => listMember.length === memberCountOf(guild));
  const row = listMember.array.findIndex(({ playerId }) => playerId === newcomer.id);
  listMember.scrollTo(row);
  await driver.tap(`listMember/${row}/btnFirst`);
  await driver.sees('GuildAppointDialog');
  await driver.tap('viewExitGuild');
  await driver.sees('CommonAlertDialog');
  removeGuildMember(guild, newcomer);
  await driver.sees('GuildHallDialog');
  await close();
});

it("closes dialogs to leave or hand over the guild when the player's job changes", async () => {
  const guild = guildOf(player)!;
  const deputy = assignJobs(MEMBER)[1]!;
  await driver.until(() => GuildProxy.re.powerType === MEMBER);
  await driver.open('GuildHallDialog');
  await driver.tap('btnExitGuild');
  await driver.sees('CommonTimerAlertDialog');
  // The open dialog asks whether to leave the guild. It closes, because leaving as president would dissolve the guild.
  setMemberJob(guild, player, PRESIDENT);
  await driver.sees('GuildHallDialog');
  await driver.tap('btnChangeChairman');
  await driver.sees('GuildChairmanTransferListDialog');
  const { list } = viewOf<GuildChairmanTransferListDialogUI>('GuildChairmanTransferListDialog');
  await driver.until(() => list.length === 1);
  removeGuildMember(guild, deputy);
  await driver.until(() => list.length === 0);
  setMemberJob(guild, player, MEMBER);
  await driver.sees('GuildHallDialog');
  await close();
});

it('shows the badge for guild applications only to officers', async () => {
  const guild = guildOf(player)!;
  const isCalled = (): boolean => RPMgr.isShow(guildCtrlFn.path('HALL', 'APPLY'));
  guild.applicants = [everyoneOnServer(world, player.record.serverId).find((one) => !guildOf(one))!.id];
  for (const [job, isOfficer] of [
    [VICE_PRESIDENT, true],
    [MEMBER, false],
    [VICE_PRESIDENT, true],
  ] as const) {
    setMemberJob(guild, player, job);
    await driver.until(() => isCalled() === isOfficer);
  }
  guild.applicants = [];
});

it('disables a reminder button after the server has refused the reminder', async () => {
  const guild = guildOf(player)!;
  // Add a new member to the guild, because older members may already have received reminders.
  const { id: playerId } = everyoneOnServer(world, player.record.serverId).findLast(
    (one) => isBackgroundBot(one) && !guildOf(one),
  )!;
  addGuildMember(guild, requirePlayer(world, playerId));
  await driver.open('GuildConstructHistoryDialog');
  await driver.settle();
  const { list } = viewOf<GuildConstructHistoryDialogUI>('GuildConstructHistoryDialog');
  const row = list.array.findIndex((one) => one.playerId === playerId);
  const isSpent = (): boolean => list.array[row]!.buttons![0]!.gray!;
  const remind = requestHandlers[CmdCode.GuildConstructTips]!;
  for (let i = 0; i < MAX_REMINDERS; i++) await remind(presidentOf(world, guild), { playerId, guildId: guild.id });
  expect(isSpent()).toBe(false);
  list.scrollTo(row);
  await driver.tap(`GuildConstructHistoryDialog/list/${row}/btnFirst`);
  await driver.until(isSpent);
  await close();
});

it('updates the number of construction materials when the player gets some', async () => {
  await driver.open('GuildBuildDialog');
  await driver.settle();
  const { listBuild } = viewOf<GuildBuildDialogUI>('GuildBuildDialog');
  const count = (): string => (listBuild.getCell(3) as GuildBuildMoneyItem).lbCount.text;
  expect(count()).toBe('0');
  grant(player, [{ id: CONSTRUCTION_MATERIALS[0], count: 3 }]);
  await driver.settle();
  expect(count()).toBe('3');
  await close();
});

it("opens the guild shop's purchase dialog for a missing construction material", async () => {
  GetWayMgr.it.pushMediatorOfIdWithoutArgs(eOpenRefId.guild, undefined, CONSTRUCTION_MATERIALS[0]);
  await driver.until(() => driver.views().at(-1) === 'ShopConfirmBuySingleView');
  expect(await driver.text('labName')).toBe('砖木');
  await close();
});

it("shows a running guild bargain with its remaining time in the guild's main view", async () => {
  if (!guildOf(player)) addGuildMember(guildsOnServer(player)[0]!, player);
  await driver.until(() => GuildProxy.re.guildInfoData !== null);
  await close();
  await driver.open('GuildMainView');
  await driver.settle();
  driver.answer(CmdCode.GuildBargainActivityBc, { info: { startTime: world.clock.now(), buy: false, info: [] } });
  expect(await driver.text('boxGuildBargain1/lbSpot')).toBe('砍价');
  expect(await driver.text('timeBargain1')).toMatch(/:/);
  await close();
});

it.each([
  ['an officer expels the player', (guild: Guild) => removeGuildMember(guild, player, eGuildLog.expelled)],
  ['the president dissolves the guild', (guild: Guild) => removeGuildMember(guild, presidentOf(world, guild))],
])('closes all guild views when %s', async (_, end) => {
  if (!guildOf(player)) addGuildMember(guildsOnServer(player)[0]!, player);
  await driver.until(() => GuildProxy.re.guildInfoData !== null);
  await driver.open('GuildMainView');
  await driver.tap('btnHall');
  await driver.until(() => driver.views().includes('GuildHallDialog'));
  const told = vi.spyOn(UIHelper, 'showTips');
  end(guildOf(player)!);
  await driver.until(() => !driver.views().some((name) => name.startsWith('Guild')));
  expect(told).toHaveBeenCalledWith('你已经不在商会里了，缘由写在邮件里');
  expect([GlobalData.player.guildId, GuildProxy.re.guildTechnologyInfoData]).toEqual([0, []]);
});

it('removes a dissolved guild from the list of guilds when an application fails', async () => {
  await driver.open('GuildListDialog');
  const guild = guildsOnServer(player).find((one) => !isGuildFull(one))!;
  const isListed = (): boolean => listedGuilds().some((one) => one.getID() === guild.id);
  await driver.until(isListed);
  await driver.open('GuildDetailedInfoDialog', [guild.id, true]);
  await driver.settle();
  removeGuildMember(guild, presidentOf(world, guild));
  await driver.tap('btnJoin');
  await driver.until(() => !isListed());
  await driver.sees('GuildListDialog');
  await driver.open('GuildDetailedInfoDialog', [guild.id, true]);
  await driver.sees('GuildListDialog');
  await close();
});

it('closes the offer to join a random guild when another guild admits the player', async () => {
  await driver.open('GuildListDialog');
  await driver.tap('btnRandomApplyGuild');
  await driver.sees('CommonAlertDialog');
  const guild = guildsOnServer(player)[0]!;
  addGuildMember(guild, player);
  await driver.until(() => driver.views().includes('GuildMainView'));
  expect(driver.views()).not.toContain('CommonAlertDialog');
  removeGuildMember(guild, player);
  await driver.settle();
});

it("opens the guild's view after admission, but not while the player dresses up", async () => {
  await driver.open('DressMainView');
  addGuildMember(guildsOnServer(player)[0]!, player);
  await driver.settle();
  expect(driver.views().at(-1)).toBe('DressMainView');
  await driver.closeView('DressMainView');
  await driver.sees('GuildMainView');
});
