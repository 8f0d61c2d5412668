import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import type { ShopItemRef } from '#features/goods/shop/ShopRefs';
import { rankingsByCondition } from '#features/goods/shop/ShopRules';
import { eGuildLog } from '#features/guilds/guild/GuildRules';
import { chatLinkHandlers } from '#features/people/chat/links';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import {
  CmdBattleResultInfo,
  CmdChatPlayer,
  CmdKFStallBattleRspMsg,
  CmdKFStallInfo,
  CmdKFStallTeamInfo,
} from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import type { KFStallWeekPushViewUI } from '#ui/stall/kfStall/KFStallWeekPushView';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { DIAMONDS } from '#world/kit/goods';
import { addGuildMember, guildsOnServer, membersOf, removeGuildMember } from '#world/kit/guilds';
import { recalculatePower, talentsOf } from '#world/kit/partners';
import { botsOf } from '#world/kit/people';
import type { Player } from '#world/Player';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { RPStallPath } from './badges';
import { goToStall } from './doors';
import { getSlap } from './greetings';
import { KFStallBattleVO } from './KFStallBattleVO';
import { KFStallMgr } from './KFStallMgr';
import { KFStallProxy } from './KFStallProxy';
import { StallProxy } from './StallProxy';
import { applyAttackResult } from './world/stalls/attacks';
import { holdingsOf, marketsOf, starsLostToday, startHolding } from './world/stalls/holdings';
import { broadcastStallChange } from './world/stalls/messages';
import { addToStallRanking } from './world/stalls/weeks';

const { stallGuild } = eGameServerMsgRefId;
const STRENGTH = 100065;
const STREET = 1101;
/** Name of the control for a guild's stall, in the middle of the night market. */
const GUILD = 'stall9004';

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 21);
  setStartLevel(world, 24);
  world.events.on('created', (one) => {
    // Make the partners strong enough to win every fight.
    for (const talent of talentsOf(one)) Object.assign(talent, { level: 240, star: 8, starRefId: 40 });
    recalculatePower(one);
    Object.assign(one.record.items, { [STRENGTH]: 9, [DIAMONDS]: 500 });
    one.record.vipLevel = 4;
  });
});
const emptyMarkets = (): void => {
  for (const market of marketsOf(player)) market.holdings = [];
};
emptyMarkets();
addGuildMember(guildsOnServer(player)[0]!, player);
// Joining a guild opens its view.
await driver.sees('GuildMainView');
await driver.closeView('GuildMainView');

const top = (): string | undefined => driver.views().at(-1);
/** Waits until a view is open and has stopped moving, so that taps find its controls. */
async function sees(view: string): Promise<void> {
  await driver.sees(view);
  await driver.settle();
}
async function go(...steps: readonly (readonly [control: string, view: string])[]): Promise<void> {
  for (const [control, view] of steps) {
    await driver.tap(control);
    await sees(view);
  }
}
async function later(ms: number): Promise<void> {
  world.clock.leap(ms);
  await syncServerTime();
  await driver.advance(1000);
  await driver.settle();
}

it("fits the longest player name on the poster of last week's best player", async () => {
  await driver.open('KFStallWeekPushView');
  const { lblBestN } = ViewMgr.it.getMediator('KFStallWeekPushView')!.ui as KFStallWeekPushViewUI;
  lblBestN.text = [...'Cloud_Merchant'].join('\n');
  expect(lblBestN.contentHeight).toBeLessThanOrEqual(lblBestN.height);
  await driver.closeView('KFStallWeekPushView');
});

it('shows the same income of a won stall in all views', async () => {
  await driver.open('StallArenaView');
  await sees('KFStallWeekPushView');
  await driver.tap('headGuild');
  await go(['btnRank', 'StallRankNewView']);
  expect(await driver.skin('btnLast')).toBe('ui/kit/smallViolet.png');
  await driver.closeView('StallRankNewView');
  await driver.closeView('KFStallWeekPushView');
  await go(['v1', 'StallStreetView'], ['vDesc1', 'StallDetailsView']);
  await driver.tap('btnStart');
  await driver.settle();
  expect(holdingsOf(player)).toEqual([]);
  await driver.tap('btnOnceBattle');
  await go(['btnStart', 'FightView'], ['skipBtn', 'FightWinView'], ['btnOK', 'StallStreetView']);
  const income = 40 * (1 + holdingsOf(player)[0]!.addition / 10_000);
  await waitForText('vDesc1/lbName', Language.p725);
  await later(10 * MINUTE);
  await driver.tap('vDesc1');
  await sees('StallDetailsView');
  await waitForText('lbReward', `${10 * income}`);
  await driver.closeView('StallDetailsView');
  await driver.closeView('StallStreetView');
  await sees('StallArenaView');
  await waitForText('list1/0/lbCount', `${10 * income}`);
});

it("enables the caravan's button when the caravan is unlocked", async () => {
  const reason = vi.spyOn(OpenMgr, 'checkOpen').mockReturnValue('24级');
  player.tell(CmdCode.FuncOpenBc, {});
  await waitForText('caravan/lbLockTip', '24级');
  reason.mockRestore();
  player.tell(CmdCode.FuncOpenBc, {});
  await waitForText('caravan/lbLockTip', '丝路');
});

it("reports an attack on the player's stall, with a button to strike back", async () => {
  const [rival] = botsOf(player);
  const path = RPStallPath.historyPath(1);
  expect(RPMgr.isShow(path)).toBe(false);
  await go(['v1', 'StallStreetView']);
  applyAttackResult(rival!, { stall: STREET, index: 1 }, { win: true, left: 0, lost: 100 });
  const partners = talentsOf(rival!).slice(0, 6);
  startHolding(rival!, { stall: STREET, index: 1 }, { partners: partners.map(({ talentRefId }) => talentRefId!) });
  broadcastStallChange(player, STREET);
  await waitForText('vDesc1/lbName', rival!.record.nickname);
  await driver.closeView('StallStreetView');
  await driver.closeView('StallArenaView');
  await driver.until(() => RPMgr.isShow(path));

  await driver.open('StallArenaView');
  await sees('StallTipsView');
  await go(['list/0/btnAttack', 'StallTeamView'], ['panel/0/btnAttack', 'StallDetailsView']);
  await driver.closeView('StallDetailsView');
  await go(['btnHistory', 'StallHistoryView'], ['listHistory/0/btnBattle', 'StallTeamView']);
  await driver.until(() => !RPMgr.isShow(path));
  await go(['panel/0/btnAttack', 'StallDetailsView']);
  await waitForText('lbPlayerName', rival!.record.nickname);
  await driver.closeView('StallDetailsView');
});

it("shows a result after each fight of an attack on a guild's stall", async () => {
  await go(
    ['kfStallItem', 'KFStallStreetView'],
    [GUILD, 'KFStallGuildInfoView'],
    ['list/1/btn', 'KFStallChallengeView'],
  );
  await driver.tap('btnOnceBattle');
  // The stall has already lost one of its three stars, so two fights are left.
  starsLostToday(player)[9004] = 1;
  await go(['btnStart', 'FightView'], ['skipBtn', 'KFStallWinView']);
  await waitForText('lblNext', '下一位对手来了');
  await go(['btnOK', 'FightView'], ['skipBtn', 'KFStallWinView']);
  await waitForText('lblValue', `180/${Language.p150}`);
  await go(['btnOK', 'KFStallGuildInfoView']);
  expect(holdingsOf(player)).toMatchObject([{ stall: 9004, index: 1 }]);
});

it("lets the player extend a team's time at a stall, or end it early", async () => {
  await waitForText('stallIcon/lblHolder', StringUtil.format(Language.stallOfOurs, guildsOnServer(player)[0]!.name));
  await go(['list/1/btnCheck', 'KFStallMyInfoView']);
  await waitForText('lbDiamondCount', '3/3');
  await driver.tap('btnDiamondDelay');
  await waitForText('lbDiamondCount', '2/3');
  expect(await driver.text('lbTime')).toMatch(/^09:5/);
  await later(HOUR);
  await driver.tap('btnFinish');
  await sees('CommonAlertDialog');
  await driver.tap('btnConfirm');
  await sees('KFStallGuildInfoView');
  expect(holdingsOf(player)).toEqual([]);
  await driver.closeView('KFStallGuildInfoView');
});

it('closes dialogs about a place at a stall when another player takes the place', async () => {
  const guild = guildsOnServer(player)[0]!;
  const come = (one: Player, index: number): void => {
    const partners = talentsOf(one).slice(0, 6);
    startHolding(one, { stall: 9004, index }, { partners: partners.map(({ talentRefId }) => talentRefId!) });
    broadcastStallChange(player, 9004);
  };
  const [mate] = membersOf(world, guild);
  const rival = botsOf(player).find((one) => !(one.id in guild.members))!;
  come(mate!, 1);
  await go([GUILD, 'KFStallGuildInfoView']);
  await waitForText('list/0/btn', Language.joinMates);
  await go(['list/0/btn', 'KFStallChallengeView']);
  await go(['listTalent/0', 'StallDispatchDialog']);
  come(mate!, 2);
  await sees('KFStallGuildInfoView');
  emptyMarkets();
  come(player, 2);
  await driver.settle();
  await go(['list/0/btnCheck', 'KFStallMyInfoView']);
  await KFStallProxy.re.sendKFStallTips();
  applyAttackResult(rival, { stall: 9004, index: 2 }, { win: true, left: 0, lost: 100 });
  come(rival, 1);
  await sees('StallTipsView');
  expect(await driver.text('StallTipsView/list/0')).toContain(rival.record.nickname);
  await driver.closeView('StallTipsView');
  await sees('KFStallGuildInfoView');
  emptyMarkets();
  await driver.closeView('KFStallGuildInfoView');
});

it('shows the current loot when the attack dialog opens', async () => {
  const guild = guildsOnServer(player)[0]!;
  const rival = botsOf(player).find((one) => !(one.id in guild.members))!;
  const partners = talentsOf(rival).slice(0, 6);
  startHolding(rival, { stall: 9003, index: 1 }, { partners: partners.map(({ talentRefId }) => talentRefId!) });
  broadcastStallChange(player, 9003);
  await later(HOUR);
  await go(['stall9003', 'KFStallFreeInfoView'], ['list/0/btn', 'KFStallChallengeView']);
  await driver.until(() => /^14[4-9]\d$/.test(ViewMgr.it.getMediator('KFStallChallengeView')!.ui.lbReward.text));
  await driver.closeView('KFStallChallengeView');
  await driver.closeView('KFStallFreeInfoView');
  emptyMarkets();
});

it("starts each counterattack on a guild's stall at the stall's first place", async () => {
  const sixOf = (one: Player) => ({
    partners: talentsOf(one)
      .slice(0, 6)
      .map(({ talentRefId }) => talentRefId!),
  });
  const others = guildsOnServer(player)[1]!;
  const [first, second] = membersOf(world, others).filter(({ isNeighbour }) => isNeighbour) as [Player, Player];
  const strikeBack = async (at: Player): Promise<void> => {
    await driver.open('StallTeamView', [at.id, true]);
    await driver.tap('panel/0/btnAttack');
    await driver.settle();
  };
  startHolding(first, { stall: 9004, index: 1 }, sixOf(first));
  startHolding(second, { stall: 9004, index: 2 }, sixOf(second));
  await strikeBack(second);
  // Updates of other stalls must not change the dialog.
  broadcastStallChange(player, 9001);
  await driver.settle();
  expect(await driver.text('KFStallChallengeView/lbPlayerName')).toContain(first.record.nickname);
  await driver.tap('btnOnceBattle');
  starsLostToday(player)[9004] = 2;
  await go(['btnStart', 'FightView']);
  emptyMarkets();
  startHolding(first, { stall: 9004, index: 1 }, sixOf(first));
  broadcastStallChange(player, 9004);
  await go(['skipBtn', 'KFStallWinView']);
  expect(ViewMgr.it.getMediator('KFStallWinView')!.ui.boxSuc.visible).toBe(false);
  await driver.closeView('KFStallWinView');
  await driver.settle();
  // The player can't attack a stall at which another of the player's teams already has a place.
  startHolding(player, { stall: 9004, index: 2 }, sixOf(player));
  await strikeBack(first);
  expect(top()).toBe('KFStallStreetView');
  emptyMarkets();
  broadcastStallChange(player, 9004);
});

it('opens the stall that a search has found', async () => {
  await driver.tap('boxSelect');
  await driver.settle();
  await driver.tap('vState/list/0');
  await driver.until(() => top() === 'KFStallFreeInfoView' || top() === 'KFStallSingleInfoView');
});

it('opens the stall that a guild chat message links to', async () => {
  await returnToCity(driver);
  // Links to the night market must not open `StallArenaView`: its report of attacks would cover the stall.
  chatLinkHandlers.get(stallGuild)!({ type: stallGuild, stallRefId: 9002 }, new CmdChatPlayer());
  await sees('KFStallSingleInfoView');
  expect(driver.views().slice(1)).toEqual(['KFStallStreetView', 'KFStallSingleInfoView']);
  await returnToCity(driver);
  chatLinkHandlers.get(stallGuild)!({ type: stallGuild, stallRefId: 1203 }, new CmdChatPlayer());
  await sees('StallDetailsView');
  expect(driver.views().slice(-3)).toEqual(['StallArenaView', 'StallStreetView', 'StallDetailsView']);
  await waitForText('lbTitle', '莲塘-2级摊位');
  // Follow another stall link from the guild chat while a stall is open.
  chatLinkHandlers.get(stallGuild)!({ type: stallGuild, stallRefId: STREET }, new CmdChatPlayer());
  await waitForText('lbTitle', '柳桥-1级摊位');
});

it("hides the night market's invitation for a day when the player turns it off", async () => {
  await returnToCity(driver);
  getSlap();
  await sees('KFStallPushView');
  await driver.tap('checkBox');
  await driver.closeView('KFStallPushView');
  await driver.settle();
  getSlap();
  await driver.settle();
  expect(driver.views()).not.toContain('KFStallPushView');
  await later(DAY);
  await returnToCity(driver);
  getSlap();
  await sees('KFStallPushView');
  await go(['btnGo', 'KFStallStreetView']);
});

it('shows arrows on the night market for each side that can be scrolled', async () => {
  await returnToCity(driver);
  await driver.open('KFStallStreetView');
  await sees('KFStallStreetView');
  const { btnLeft, btnRight } = ViewMgr.it.getMediator('KFStallStreetView')!.ui;
  expect([btnLeft.visible, btnRight.visible]).toEqual([true, true]);
  await driver.tap('btnRight');
  await driver.until(() => !btnRight.visible);
  expect(btnLeft.visible).toBe(true);
});

it("updates the player's teams after a street fight while the night market is open", async () => {
  emptyMarkets();
  await returnToCity(driver);
  await driver.open('KFStallStreetView');
  await driver.open('StallDetailsView', [STREET]);
  await sees('StallDetailsView');
  await driver.tap('btnOnceBattle');
  await go(['btnStart', 'FightView'], ['skipBtn', 'FightWinView'], ['btnOK', 'KFStallStreetView']);
  expect(StallProxy.re.teamOn(STREET)?.talentRefId).toHaveLength(6);
});

it('reports the rival who took a stall while the player was watching the won fight', async () => {
  const rival = botsOf(player)[1]!;
  emptyMarkets();
  await returnToCity(driver);
  await driver.open('StallStreetView', [1]);
  await go(['vDesc1', 'StallDetailsView']);
  await driver.tap('btnOnceBattle');
  await go(['btnStart', 'FightView']);
  applyAttackResult(rival, { stall: STREET, index: 1 }, { win: true, left: 0, lost: 100 });
  await go(['skipBtn', 'FightWinView'], ['btnOK', 'StallTipsView']);
  expect(await driver.text('StallTipsView/list/0')).toContain(rival.record.nickname);
  await driver.closeView('StallTipsView');
});

it('refreshes open stall views after a reconnect', async () => {
  const [rival] = botsOf(player);
  const six = (one: Player) => ({
    partners: talentsOf(one)
      .flatMap((talent) => talent.talentRefId ?? [])
      .slice(0, 6),
  });
  const wakes = async (): Promise<void> => {
    emptyMarkets();
    for (const stall of [STREET, 9001]) startHolding(rival!, { stall, index: 1 }, six(rival!));
    player.connection!.close();
    await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Reopening);
    await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Open);
  };
  emptyMarkets();
  startHolding(player, { stall: STREET, index: 1 }, six(player));
  await returnToCity(driver);
  await driver.open('StallStreetView', [1]);
  await go(['vDesc1', 'StallDetailsView']);
  await wakes();
  await waitForText('StallDetailsView/lbPlayerName', rival!.record.nickname);
  await waitForText('StallStreetView/vDesc1/lbName', rival!.record.nickname);

  emptyMarkets();
  startHolding(player, { stall: 9001, index: 1 }, six(player));
  await returnToCity(driver);
  await goToStall(9001);
  await sees('KFStallMyInfoView');
  await wakes();
  await sees('KFStallStreetView');
});

it('asks for confirmation before attacking a stall that a guild member just took', async () => {
  const mate = membersOf(world, guildsOnServer(player)[0]!).find(({ isNeighbour }) => isNeighbour)!;
  const partners = talentsOf(mate).map(({ talentRefId }) => talentRefId!);
  const asks = async (stall: number): Promise<void> => {
    await driver.tap('btnOnceBattle');
    startHolding(mate, { stall, index: 1 }, { partners: partners.slice(0, 1), since: world.clock.now() - MINUTE });
    broadcastStallChange(player, stall);
    await expect.poll(() => driver.text('lbPlayerName')).toContain(mate.record.nickname);
    await driver.tap('btnStart');
    await sees('CommonAlertDialog');
    await driver.tap('btnCancel');
    await driver.settle();
    expect(holdingsOf(player)).toEqual([]);
  };
  emptyMarkets();
  await returnToCity(driver);
  await driver.open('StallStreetView', [1]);
  await go(['vDesc1', 'StallDetailsView']);
  await asks(STREET);
  await driver.tap('btnStart');
  await go(['btnConfirm', 'FightView'], ['skipBtn', 'FightWinView'], ['btnOK', 'StallStreetView']);
  emptyMarkets();
  await StallProxy.re.askForTeams();
  await returnToCity(driver);
  await driver.open('KFStallStreetView');
  await driver.open('KFStallSingleInfoView', { stallVo: KFStallMgr.it.getStallVOByRefId(9002)! });
  await go(['btn', 'KFStallChallengeView']);
  await asks(9002);
});

it("updates the player's teams and rivals when a night market stall is lost", async () => {
  const place = { stall: 9001, index: 1 };
  const rival = botsOf(player)[1]!;
  emptyMarkets();
  startHolding(player, place, { partners: [talentsOf(player)[0]!.talentRefId!] });
  await StallProxy.re.askForTeams();
  expect(StallProxy.re.teamOn(place.stall)).toBeDefined();
  applyAttackResult(rival, place, { win: true, left: 0, lost: 100 });
  await driver.until(() => !StallProxy.re.teamOn(place.stall));
  expect(KFStallMgr.it.enemyIds).toContain(rival.id);
});

it("frees the player's team at a guild's stall when the player leaves the guild", async () => {
  const [guild] = guildsOnServer(player);
  emptyMarkets();
  startHolding(player, { stall: 9004, index: 1 }, { partners: [talentsOf(player)[0]!.talentRefId!] });
  await StallProxy.re.askForTeams();
  expect(StallProxy.re.teamOn(9004)).toBeDefined();
  removeGuildMember(guild!, player);
  await driver.until(() => !StallProxy.re.teamOn(9004));
  addGuildMember(guild!, player);
});

it("closes the attack dialog of a guild's stall when the guild expels the player", async () => {
  const [guild] = guildsOnServer(player);
  emptyMarkets();
  broadcastStallChange(player, 9004);
  await returnToCity(driver);
  await driver.open('KFStallStreetView');
  await go([GUILD, 'KFStallGuildInfoView'], ['list/1/btn', 'KFStallChallengeView']);
  removeGuildMember(guild!, player, eGuildLog.expelled);
  await sees('KFStallStreetView');
  addGuildMember(guild!, player);
  await driver.sees('GuildMainView');
});

it('replaces the dialog for leaving a stall early with a report when time is up', async () => {
  await returnToCity(driver);
  await KFStallProxy.re.sendKFStallTips();
  for (const [stall, below] of [
    [STREET, 'StallDetailsView'],
    [9001, 'KFStallStreetView'],
  ] as const) {
    emptyMarkets();
    startHolding(player, { stall, index: 1 }, { partners: [talentsOf(player)[0]!.talentRefId!] });
    await StallProxy.re.askForTeams();
    await goToStall(stall);
    await driver.settle();
    await go(['btnFinish', 'CommonAlertDialog']);
    await later(DAY);
    await sees('StallTipsView');
    expect(driver.views().at(-2)).toBe(below);
    await returnToCity(driver);
  }
});

it('reloads the list of rivals on a new day', async () => {
  await KFStallProxy.re.sendKFStallInfo();
  await KFStallProxy.re.sendKFStallEnemyList();
  const enemies = KFStallMgr.it.enemyIds;
  expect(enemies).not.toEqual([]);
  KFStallProxy.re.dealOClock();
  expect(KFStallMgr.it.enemyIds).toEqual([]);
  await driver.until(() => KFStallMgr.it.enemyIds.length > 0);
  expect(KFStallMgr.it.enemyIds).toEqual(enemies);
});

it.each([
  ['StallArenaView', 'askForTeams'],
  ['StallStreetView', 'sendCmdStallPageInfoReqMsg'],
] as const)('refreshes %s only once while requests keep failing', async (view, request) => {
  await returnToCity(driver);
  await driver.open(view, [1]);
  // The view first opens a report about lost stalls.
  await closeViewsAbove(view);
  const asked = vi.spyOn(StallProxy.re, request).mockResolvedValue(undefined as never);
  for (let i = 0; i < 3; i++) player.tell(CmdCode.ErrorCode, { ErrorCode: 1000 });
  await driver.until(() => asked.mock.calls.length > 0);
  await driver.settle();
  expect(asked).toHaveBeenCalledOnce();
  asked.mockRestore();
  await driver.closeView(view);
});

it('calculates the data of night market views from server messages', () => {
  const [free, guild, single] = [9001, 9004, 9002].map((id) => KFStallMgr.it.getStallVOByRefId(id)!);
  const place = (index: number, playerId: number, own = {}) => ({
    index,
    rank: 99,
    playerId,
    playerName: '阿满',
    ...own,
  });
  const told = (refId: number, ...teamInfos: object[]): void =>
    KFStallMgr.it.updateStallVO([
      new CmdKFStallInfo({ refId, teamInfos, monster: [{ index: 1 }, { index: 2 }] } as never),
    ]);
  told(9001, place(1, 5), place(3, player.id), place(4, 6));
  expect(free!.stallList.map(({ stallPointVO }) => stallPointVO.index)).toEqual([3, 1, 2, 4]);
  expect([free!.count, free!.hasMyTeam, free!.getInfo(1)!.playerId]).toEqual([3, true, 5]);
  told(9002, place(1, 5, { serverId: 42, clothingRefIds: [7] }));
  expect(single!.curName).toBe('[S42]阿满');
  single!.updateInfo(new CmdKFStallTeamInfo({ index: 1, endTime: 9 }));
  expect(single!.getInfo(1)).toMatchObject({ playerId: 5, clothingRefIds: [7], endTime: 9 });
  expect([1, 3, 5, 6].map((rank) => guild!.getRankIncome(rank))).toEqual([180, 140, 100, 0]);
  expect(guild!.incomeText).toBe('100~180');
  // The message has no rank for the second place, so the client uses the place's position in the list.
  told(9004, place(1, 5, { rank: 1 }));
  expect(guild!.stallList.map(({ rank }) => rank)).toEqual([1, 2]);

  const fight = (curHp: number) => ({ enemyLineup: { talent: [{ startMaxHp: 1000, hp: 1000, maxHp: 1000, curHp }] } });
  const battle = new KFStallBattleVO(new CmdKFStallBattleRspMsg({ results: [fight(700), fight(100)] } as never));
  for (const left of [700, 100]) battle.show(new CmdBattleResultInfo(fight(left) as never));
  expect([battle.enemyTotalDamageProp, battle.isLastResult]).toEqual(['60%', true]);
});

it("unlocks shop goods that require a rank in last week's stall rankings", async () => {
  const STALL_SHOP = 28;
  for (const isNight of [false, true]) addToStallRanking(player, isNight, 1_000_000_000);
  await later(7 * DAY);
  const asksForPlace = ({ purchaseAuthority }: ShopItemRef): boolean => purchaseAuthority in rankingsByCondition;
  const goods = ShopProxy.re.getShopItems(STALL_SHOP).filter(asksForPlace);
  expect(goods.map((row) => ShopProxy.re.isItemUnlock(row))).toEqual([false, false, false, false]);
  ShopProxy.re.openShopViewById(STALL_SHOP);
  await driver.until(() => goods.every((row) => ShopProxy.re.isItemUnlock(row)));
});

it('ignores links to stalls in the guild chat while the stalls are locked', async () => {
  await returnToCity(driver);
  player.tell(CmdCode.FuncCloseBc, { refId: [eOpenRefId.stall] });
  await driver.until(() => !OpenMgr.checkOpenId(eOpenRefId.stall));
  chatLinkHandlers.get(stallGuild)!({ type: stallGuild, stallRefId: 1203 }, new CmdChatPlayer());
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView']);
});

it('unlocks another stall team when the player reaches the required level', async () => {
  const say = (level: number): void => {
    const attr = { level, vipLevel: 0 };
    player.tell(CmdCode.PlayerBc, {
      attr: Object.entries(attr).map(([key, int64Value]) => ({ key, type: 'int64', int64Value })),
    });
  };
  say(20);
  await driver.open('KFStallStreetView');
  await waitForText('vState/lbNum', '0/1');
  say(24);
  await waitForText('vState/lbNum', '0/2');
});
