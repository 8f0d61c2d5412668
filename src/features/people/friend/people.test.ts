import { beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import type { List } from '#engine/ui/List';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { charmOf } from '#world/kit/friendFlowers';
import {
  addFriendApplication,
  areFriends,
  befriend,
  blockedPlayersOf,
  blockPlayer,
  endFriendship,
  freeFriendSlots,
  removeFriendApplication,
  unblockPlayer,
} from '#world/kit/friends';
import { grant } from '#world/kit/goods';
import { botsOf, everyoneOnServer } from '#world/kit/people';
import { setStartLevel } from '#world/testing/past';
import { FriendProxy } from './FriendProxy';
import { FriendListType } from './FriendRules';
import { FriendUtil } from './FriendUtil';

const TULIP = 200128;
const { world, player } = await startTestGame((world) => setStartLevel(world, 15));
const [first, second, third] = botsOf(player);
const stranger = [...world.players.values()].find(({ record }) => record.serverId !== player.record.serverId)!;

const card = () => ViewMgr.it.getMediator('OtherPlayerDescDialog')!.ui;
const shown = (name: string) => driver.until(() => card().boxDesc.visible && card().lbName.text === name);

beforeEach(() => ViewMgr.it.popAllWithoutMainUI());

it('hides the friend actions on the profile of a player from another server', async () => {
  FriendUtil.showPlayerDetail(stranger.id, stranger.record.serverId);
  await driver.until(() => driver.views().includes('OtherPlayerDescDialog'));
  await shown(stranger.record.nickname);
  const { btnVisit, btnBuild, btnTalent, btnGift, btnBlack, boxDeeds } = card();
  const seen = [btnVisit, btnBuild, btnTalent, btnGift, btnBlack, boxDeeds].map(({ visible }) => visible);
  expect(seen).toEqual([true, true, true, false, false, false]);
  await driver.tap('btnTalent');
  await driver.until(() => ViewMgr.it.getMediator('OtherBattleTalentDialog')?.ui.lbCount.text === '8/8');
  await driver.closeView('OtherBattleTalentDialog');
  await driver.tap('btnBuild');
  expect(await driver.text('listBuilding/0/lbName')).toContain('30级');
});

it('keeps an open profile when another view requests a different player', async () => {
  FriendUtil.showPlayerDetail(first!.id);
  await driver.until(() => driver.views().includes('OtherPlayerDescDialog'));
  await shown(first!.record.nickname);
  await FriendProxy.re.sendOtherPlayerDesc(second!.id);
  expect(card().lbName.text).toBe(first!.record.nickname);
  await driver.tap('btnAdd');
  await driver.until(() => card().btnAdd.gray);
  befriend(player, first!);
  await driver.until(() => card().btnFlower.visible && !card().btnAdd.visible);
});

it('removes a withdrawn friend application when the player tries to accept it', async () => {
  addFriendApplication(third!, player);
  await driver.open('FriendAddView');
  await driver.tap('btnApply');
  await driver.settle();
  removeFriendApplication(third!, player);
  await driver.tap('pageApply/list/0/btnFirst');
  await driver.until(() => !FriendProxy.re.hasApplyFriend());
});

it('refuses only one friend application on a double tap', async () => {
  for (const one of [second!, third!]) addFriendApplication(one, player);
  await driver.open('FriendAddView');
  await driver.tap('btnApply');
  await driver.settle();
  const answer = vi.spyOn(FriendProxy.re, 'requestFriendApplyOpera');
  await driver.tap('pageApply/list/0/btnSecond');
  await answer.mock.results[0]!.value;
  const { btnSecond } = ViewMgr.it.getMediator('FriendAddView')!.ui.pageApply.list.getCell(0)!;
  btnSecond.event('click');
  expect(answer).toHaveBeenCalledTimes(1);
  for (const one of [second!, third!]) removeFriendApplication(one, player);
  await FriendProxy.re.requestFriendApplyList();
});

it('unblocks only one player on a double tap', async () => {
  for (const one of [second!, third!]) blockPlayer(player, one);
  await driver.open('FriendBlackListView');
  await driver.settle();
  const answer = vi.spyOn(FriendProxy.re, 'requestFriendOpera');
  await driver.tap('list/0/btnFirst');
  await answer.mock.results[0]!.value;
  ViewMgr.it.getMediator('FriendBlackListView')!.ui.list.getCell(0)!.btnFirst.event('click');
  expect(answer).toHaveBeenCalledTimes(1);
  for (const one of [second!, third!]) unblockPlayer(player, one);
  await FriendProxy.re.requestFriendList(FriendListType.Black);
});

it('adds a new friend to the open friend list when an application is accepted', async () => {
  await driver.open('FriendView');
  addFriendApplication(third!, player);
  await driver.open('FriendAddView');
  await driver.tap('btnApply');
  await driver.tap('pageApply/list/0/btnFirst');
  await driver.until(() => ViewMgr.it.getMediator('FriendView')!.ui.list.length === 2);
  expect(areFriends(player, third!)).toBe(true);
});

it('adds friendship and charm points for a gift of flowers', async () => {
  grant(player, [{ id: TULIP, count: 1 }]);
  await driver.until(() => ItemProxy.re.getCount(TULIP) === 1);
  const charm = charmOf(first!);
  await driver.open('FriendView');
  const { list } = ViewMgr.it.getMediator('FriendView')!.ui;
  // Find the friend's row each time: online friends come first, and bots go online and offline.
  const row = () => list.array.findIndex(({ friend }) => friend.playerId === first!.id);
  await driver.tap(`list/${row()}/btnFlower`);
  await driver.until(() => driver.views().includes('ItemFlowerUseDialog'));
  await driver.tap('btnUse');
  await driver.until(() => list.getCell(row())?.lbFriend.text === '友谊 5');
  expect(charmOf(first!) - charm).toBe(5);
  await driver.tap('btnFlowerRecord');
  expect(await driver.text('listItem/0/labName')).toBe(first!.record.nickname);
  // The flower dialog closes when the friendship ends.
  await driver.open('ItemFlowerUseDialog', [first!.id, first!.record.nickname]);
  endFriendship(first!, player);
  await driver.until(() => !driver.views().includes('ItemFlowerUseDialog'));
  befriend(first!, player);
});

it('keeps the selected friend when friendship points change the order of the list', async () => {
  befriend(player, second!);
  await driver.open('FriendView');
  const { list } = ViewMgr.it.getMediator('FriendView')!.ui;
  const chosen = () => list.selectedItem?.friend.playerId;
  await driver.until(() => list.length === 3);
  await driver.tap('list/1');
  const dressed = chosen();
  const last = list.getItem(2)!.friend.playerId;
  player.tell(CmdCode.FriendValueBc, { playerId: last, friendValue: 1000 });
  await driver.until(() => list.getItem(0)!.friend.playerId === last || list.getItem(1)!.friend.playerId === last);
  addFriendApplication(botsOf(player)[3]!, player);
  await driver.until(() => FriendProxy.re.hasApplyFriend());
  expect(chosen()).toBe(dressed);
});

it('shows a tip instead of sending a friend a second gift on the same day', async () => {
  await driver.open('FriendView');
  const { list } = ViewMgr.it.getMediator('FriendView')!.ui;
  await FriendProxy.re.requestFriendSendGift();
  await driver.until(() => list.getCell(0)?.btnGift.gray === true);
  const tips = vi.spyOn(UIHelper, 'showTips');
  await driver.tap('list/0/btnGift');
  expect(tips).toHaveBeenCalledWith(Language.w82);
});

it('ends the friendship when the player confirms blocking a friend', async () => {
  FriendUtil.showPlayerDetail(first!.id);
  await driver.until(() => driver.views().includes('OtherPlayerDescDialog'));
  await shown(first!.record.nickname);
  await driver.tap('btnBlack');
  await driver.tap('CommonAlertDialog/btnConfirm');
  await driver.until(() => FriendProxy.re.getFriendInfo(first!.id) === undefined);
  expect([driver.views(), blockedPlayersOf(player).map(({ id }) => id)]).toEqual([['MainCityView'], [first!.id]]);
});

it('keeps the selected friend when the friend list reloads', async () => {
  await driver.open('FriendView');
  const { list } = ViewMgr.it.getMediator('FriendView')!.ui;
  await driver.until(() => list.length === 2);
  await driver.tap('list/1');
  const chosen = list.selectedItem!.friend.playerId;
  await FriendProxy.re.requestFriendList(FriendListType.Friend);
  expect(list.selectedItem!.friend.playerId).toBe(chosen);
});

it('shows a message when no player or friend matches the search', async () => {
  await driver.open('FriendAddView');
  await driver.type('textInput', '无名氏');
  await driver.tap('btnSearch');
  await driver.until(() => ViewMgr.it.getMediator('FriendAddView')!.ui.pageAdd.boxNone.visible);
  befriend(player, third!);
  await driver.until(() => FriendProxy.re.getFriendInfo(third!.id) !== undefined);
  await driver.open('ChaAddPrivateDialog');
  await driver.type('ChaAddPrivateDialog/input', '无名氏');
  await driver.tap('ChaAddPrivateDialog/btnSearch');
  expect(await driver.text('ChaAddPrivateDialog/boxNone')).toContain('没有找到这个人');
});

it.each([
  ['ChaAddPrivateDialog', 'list'],
  ['DressShareSelectDialog', 'listFriend'],
] as const)('removes a former friend from the open %s', async (view, list) => {
  befriend(player, second!);
  await driver.until(() => FriendProxy.re.getFriendInfo(second!.id) !== undefined);
  await driver.open(view);
  const shown = () => (ViewMgr.it.getMediator(view)!.ui as unknown as Record<string, List>)[list]!.length;
  const before = shown();
  endFriendship(second!, player);
  await driver.until(() => shown() === before - 1);
});

it('allows another friend application after a friendship has ended', async () => {
  FriendUtil.showPlayerDetail(second!.id);
  await driver.sees('OtherPlayerDescDialog');
  await shown(second!.record.nickname);
  await driver.tap('btnAdd');
  await driver.until(() => card().btnAdd.gray);
  befriend(player, second!);
  await driver.until(() => !card().btnAdd.visible);
  endFriendship(second!, player);
  await driver.until(() => card().btnAdd.visible);
  expect(card().btnAdd.gray).toBe(false);
});

it("keeps the player's flowers if the recipient isn't a friend", async () => {
  grant(player, [{ id: TULIP, count: 1 }]);
  await driver.until(() => ItemProxy.re.getCount(TULIP) === 1);
  await driver.open('ItemFlowerUseDialog', [second!.id, second!.record.nickname]);
  await driver.tap('btnUse');
  await driver.until(() => !driver.views().includes('ItemFlowerUseDialog'));
  expect(ItemProxy.re.getCount(TULIP)).toBe(1);
});

it("doesn't announce an applicant with a full friend list as a new friend", async () => {
  const tips = vi.spyOn(UIHelper, 'showTips');
  const [full, free] = botsOf(player).slice(4);
  const others = everyoneOnServer(world, player.record.serverId).filter((one) => ![player, full, free].includes(one));
  for (const one of others) if (freeFriendSlots(full!) > 0) befriend(full!, one);
  for (const one of [full!, free!]) addFriendApplication(one, player);
  await driver.open('FriendAddView');
  await driver.tap('btnApply');
  await driver.tap('btnAllAccept');
  await driver.until(() => !FriendProxy.re.hasApplyFriend());
  const named = tips.mock.calls.flatMap(([text, , name]) => (text === Language.kk26 ? name : []));
  expect(named).toContain(free!.record.nickname);
  expect(named).not.toContain(full!.record.nickname);
});
