import { beforeEach, expect, it } from 'vitest';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { onLink } from '#features/people/chat/links';
import { Hour } from '#framework/constants';
import { eCHAT_TAB } from '#framework/enums/chat';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { befriend, endFriendship } from '#world/kit/friends';
import { guildsOnServer } from '#world/kit/guilds';
import { botsOf } from '#world/kit/people';
import type { Player } from '#world/Player';
import { Client } from '#world/testing/Client';
import { setStartLevel } from '#world/testing/past';
import { spokesmanCtrl } from './badges';
import { SpokesmanProxy } from './SpokesmanProxy';
import type { SpokesmanFriendItem } from './view/item/SpokesmanFriendItem';
import { currentSpokesman, findSettlement, latestSpokesmanTerm, wealthState } from './world/wealth';

const { world, player } = await startTestGame((world) => setStartLevel(world, 30));
const friends = botsOf(player).slice(0, 2);

async function nameSpokesman(one: Player): Promise<void> {
  const { terms } = wealthState(player);
  terms.push({ ...terms.pop()!, places: [{ id: one.id, score: 200 }] });
  await SpokesmanProxy.re.sendSpokesmanInfo();
  await SpokesmanProxy.re.sendSpokesmanHistory();
}

/** Waits for a popup. Closes all other popups that appear before. */
async function waitForPopup(view: string): Promise<void> {
  while (!driver.views().includes(view)) {
    for (const other of driver.views().slice(1).reverse()) await driver.closeView(other);
    await driver.settle();
  }
}

beforeEach(() => ViewMgr.it.popAllWithoutMainUI());

it("blocks the player's public chat until the spokesman lifts the ban", async () => {
  const [other, spokesman] = await Client.enter(world, 'b');
  await nameSpokesman(spokesman);
  await driver.open('ChatDialogView', [eCHAT_TAB.WORLD]);
  const chat = ViewMgr.it.getMediator('ChatDialogView')!.ui;
  expect([chat.boxSendChat.visible, chat.banChat.visible]).toEqual([true, false]);
  await other.send(CmdCode.SpokesmanShutup, { targetPlayerId: player.id });
  await driver.until(() => chat.banChat.visible);
  expect(chat.boxSendChat.visible).toBe(false);
  expect(chat.lbBanTime.text).toMatch(/^(00:59|01:00)/);
  await other.send(CmdCode.SpokesmanPermissionCancel, { targetPlayerId: player.id, type: 1 });
  await driver.until(() => chat.boxSendChat.visible);
  expect(chat.banChat.visible).toBe(false);
  // A lifted penalty isn't shown when the player returns to the main city.
  await driver.closeView('ChatDialogView');
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView']);
  // The penalty view closes when the penalty is lifted.
  await other.send(CmdCode.SpokesmanShutup, { targetPlayerId: player.id });
  await driver.sees('SpokesmanBanView');
  await other.send(CmdCode.SpokesmanPermissionCancel, { targetPlayerId: player.id, type: 1 });
  await driver.sees('MainCityView');
  // The player's prank reaches the spokesman who imposed the penalty, even if there is a new spokesman by then.
  await other.send(CmdCode.SpokesmanShutup, { targetPlayerId: player.id });
  await driver.sees('SpokesmanBanView');
  await nameSpokesman(friends[0]!);
  const answered = other.next(CmdCode.SpokesmanPrankOtherBc);
  await driver.tap('SpokesmanBanView/list/0');
  expect((await answered).prankOptId).toBe(11);
  other.socket.close();
});

it('lets the player worship the spokesman only once a day', async () => {
  await nameSpokesman(friends[0]!);
  await driver.open('SpokesmanCountView');
  const hall = ViewMgr.it.getMediator('SpokesmanCountView')!.ui;
  const isSeen = () => [hall.btnWorship, hall.btnSpokesmanRP, hall.btnMyRP].map(({ visible }) => visible);
  expect([hall.lbName.text, ...isSeen()]).toEqual([friends[0]!.record.nickname, true, false, false]);
  await driver.tap('btnWorship');
  await driver.until(() => driver.views().includes('SpokesmanWorshipView'));
  await driver.closeView('SpokesmanWorshipView');
  expect(isSeen()).toEqual([false, false, false]);
  await driver.tap('preBtn');
  await driver.tap('list/0');
  await driver.until(() => hall.lbTime.text.includes('第一任'));
  expect([hall.preBtn.selected, hall.nowBtn.selected]).toEqual([true, false]);
  // Former spokesmen are shown without the list of penalties.
  expect([hall.listImg, hall.list, hall.lbQuiet].map(({ visible }) => visible)).toEqual([false, false, false]);
  await driver.tap('nowBtn');
  expect([hall.lbName.text, hall.listImg.visible]).toEqual([friends[0]!.record.nickname, true]);
});

it('empties a scrolling list of penalties when the server reports none', async () => {
  const { sendSpokesmanInfo } = SpokesmanProxy.re;
  await driver.open('SpokesmanCountView');
  const { list, lbQuiet } = ViewMgr.it.getMediator('SpokesmanCountView')!.ui;
  const silence = (uuid: string, playerId = 0): void =>
    driver.answer(CmdCode.SpokesmanPermissionBc, { vo: { uuid, playerId, type: 1 } });
  // Penalties by a former spokesman aren't listed.
  silence('v', 1);
  expect(lbQuiet.visible).toBe(true);
  for (const uuid of ['w', 'x', 'y', 'z']) silence(uuid, SpokesmanProxy.re.curVO?.playerId);
  for (let i = 0; i < 26; i++) clock.step(100);
  expect([list.length > 3, list.scrollBar.value > 0]).toEqual([true, true]);
  driver.answer(CmdCode.SpokesmanInfo, {});
  await sendSpokesmanInfo();
  for (let i = 0; i < 10; i++) clock.step(100);
  expect(list.length).toBe(0);
  await sendSpokesmanInfo();
});

it('opens a red packet that a friend sent as spokesman', async () => {
  const [other, giver] = await Client.enter(world, 'c');
  befriend(player, giver);
  await nameSpokesman(giver);
  await other.send(CmdCode.SpokesmanRedPackage, { serverId: 128, targetId: player.id });
  await driver.until(() => driver.views().includes('SpokesmanGetRedBagView'));
  expect([SpokesmanProxy.re.rpNum, ViewMgr.it.getMediator('SpokesmanGetRedBagView')!.ui.headView.visible]).toEqual([
    1,
    true,
  ]);
  await driver.tap('btnOpen');
  await driver.until(() => driver.views().includes('SpokesmanRedBagRewardView'));
  await driver.tap('btnThank');
  await closeRewardDialog();
  expect(SpokesmanProxy.re.rpNum).toBe(0);
  other.socket.close();
});

it('opens a server-wide red packet from its chat message', async () => {
  const [other, spokesman] = await Client.enter(world, 'd');
  await nameSpokesman(spokesman);
  const line = other.next(CmdCode.ChatBc);
  await other.send(CmdCode.SpokesmanGlobalRedPackage, {});
  const chat = (await line).chat!;
  await driver.until(() => driver.views().includes('SpokesmanGetRedBagView'));
  const { headView, titleImg } = ViewMgr.it.getMediator('SpokesmanGetRedBagView')!.ui;
  expect([headView.visible, titleImg.visible]).toEqual([false, false]);
  await driver.closeView('SpokesmanGetRedBagView');
  onLink('dataType', chat);
  await driver.until(() => driver.views().includes('SpokesmanGetRedBagView'));
  await driver.tap('btnOpen');
  await driver.until(() => driver.views().includes('SpokesmanRedBagRewardView'));
  await driver.tap('btnThank');
  await closeRewardDialog();
  other.socket.close();
});

it("doesn't offer a red packet again after it was opened in another view", async () => {
  const [other, giver] = await Client.enter(world, 'e');
  befriend(player, giver);
  await nameSpokesman(giver);
  await driver.open('SpokesmanCountView');
  await other.send(CmdCode.SpokesmanRedPackage, { serverId: 128, targetId: player.id });
  await driver.until(() => SpokesmanProxy.re.rpNum === 1);
  await driver.tap('btnMyRP');
  await driver.tap('btnOpen');
  await driver.until(() => driver.views().includes('SpokesmanRedBagRewardView'));
  await driver.tap('btnThank');
  await closeRewardDialog();
  await driver.closeView('SpokesmanCountView');
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView']);
  other.socket.close();
});

it('sends red packets to a single friend, or to all selected friends', async () => {
  const left = (count: number) => driver.until(() => SpokesmanProxy.re.infoVO.dailyRPCount === count);
  for (const friend of friends) befriend(player, friend);
  await nameSpokesman(player);
  expect(currentSpokesman(player)).toBe(player);
  await SpokesmanProxy.re.sendSpokesmanRedPackage(128, friends[0]!.id);
  await left(4);
  // A new day begins: the player can send five red packets again.
  world.clock.leap(24 * Hour);
  await SpokesmanProxy.re.sendSpokesmanInfo();
  await returnToCity(driver);
  await driver.open('SpokesmanGiveRedBagView');
  expect(await driver.text('SpokesmanGiveRedBagView/lbCount')).toBe('5');
  await driver.tap('btnGiveRedBag');
  await driver.tap('tab/1');
  await driver.tap('friendList/0/radioSelect');
  await driver.until(() => CommonProxy.re.getJson(`spokesman_${friends[0]!.id}`, false));
  await driver.tap('btnAutoGive');
  await left(4);
  await driver.tap('tab/0');
  const { friendList } = ViewMgr.it.getMediator('SpokesmanRedBagDetailView')!.ui;
  const marks = () => friendList.cells.map((cell) => (cell as SpokesmanFriendItem).giveImg.visible);
  await driver.until(() => marks().includes(true) && marks().includes(false));
  await driver.tap(`friendList/${marks().indexOf(false)}/btnGiveRedBag`);
  await left(3);
  // Another red packet to a friend changes only the friend's number of packets, not the order of the list.
  const { infoVO } = SpokesmanProxy.re;
  const lines = () => infoVO.rpRecord.map(({ playerId }) => playerId);
  const before = lines();
  infoVO.addSent({ ...infoVO.rpRecord[0]!, sendCount: 9 });
  expect([before.length, lines(), infoVO.sentTo(before[0]!)]).toEqual([2, before, 9]);
  // Players who are no longer friends disappear from the list of friends who can get a red packet.
  const offered = friendList.length;
  endFriendship(friends[1]!, player);
  await driver.until(() => friendList.length === offered - 1);
});

it('lends the spokesman an avatar frame, chat bubble and title for one term', async () => {
  const settle = async (winner: Player): Promise<void> => {
    wealthState(player).points = { [winner.id]: 1000 };
    world.clock.leap(findSettlement(world, latestSpokesmanTerm(player).time, 1) - world.clock.now());
    await driver.until(() => SpokesmanProxy.re.curVO?.playerId === winner.id);
  };
  const worn = () => GlobalData.player.personality.map(({ refId }) => refId);
  const office = [1700015, 1800015, 1900119];
  await settle(player);
  await waitForPopup('SpokesmanGetPrivView');
  await driver.tap('btnWear');
  await driver.until(() => office.every((id) => worn().includes(id)));
  await driver.closeView('SpokesmanGetPrivView');
  await driver.open('SpokesmanGiveRedBagView');
  await driver.tap('btnGiveRedBag');
  await settle(friends[1]!);
  // The views for red packets close when the player is no longer the spokesman.
  await driver.until(() => !driver.views().some((view) => view.includes('RedBag')));
  await driver.until(() => !office.some((id) => worn().includes(id)));
  await waitForPopup('SpokesmanPumpView');
  expect(await driver.text('SpokesmanPumpView/lbName')).toBe(friends[1]!.record.nickname);
  await driver.closeView('SpokesmanPumpView');
  // Only the first visit to the wealth ranking announces the new spokesman.
  const lookAtStair = () => driver.open('DyRankActivityNewView', { page: 'SpokesmanShowView' });
  await lookAtStair();
  await driver.until(() => driver.views().includes('SpokesmanPunchDialog'));
  await returnToCity(driver);
  await lookAtStair();
  await driver.until(() => SpokesmanProxy.re.rankVO.myInfo !== null);
  await driver.settle();
  expect(driver.views()).not.toContain('SpokesmanPunchDialog');
});

it('moves the selection back to the leader at the end of the wealth ranking', async () => {
  wealthState(player).points = { [friends[0]!.id]: 200, [friends[1]!.id]: 100 };
  await SpokesmanProxy.re.sendSpokesmanRank();
  await driver.open('SpokesmanNowRankDialog');
  const { list } = ViewMgr.it.getMediator('SpokesmanNowRankDialog')!.ui;
  await driver.tap('SpokesmanNowRankDialog/list/1');
  expect(list.selectedIndex).toBe(1);
  list.scrollBar.event('reachend');
  await driver.until(() => list.selectedIndex === 0);
});

it('resets the displayed wealth points when a new spokesman is named', async () => {
  wealthState(player).points = { [player.id]: 200 };
  await driver.open('SpokesmanShowView');
  const { lbWealth } = ViewMgr.it.getMediator('SpokesmanShowView')!.ui;
  await driver.until(() => lbWealth.text === '200');
  world.clock.leap(findSettlement(world, latestSpokesmanTerm(player).time, 1) - world.clock.now());
  await driver.until(() => lbWealth.text === '0');
});

it('shows the badge for guild red packets after the spokesman joins a guild', async () => {
  await nameSpokesman(player);
  const path = spokesmanCtrl.path('guild');
  await driver.settle();
  expect(RPMgr.isShow(path)).toBe(false);
  await GuildProxy.re.sendGuildApplyReqMsg(guildsOnServer(player).find(({ autoApply }) => autoApply)!.id);
  await driver.until(() => RPMgr.isShow(path));
});
