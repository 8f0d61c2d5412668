import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdFashionShowInfoRspMsg } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import type { ClothingSuitShowThemeFreeDialogUI } from '#ui/clothingSuitShow/ClothingSuitShowThemeFreeDialog';
import type { ClothingSuitShowViewUI } from '#ui/clothingSuitShow/ClothingSuitShowView';
import { HOUR, MINUTE } from '#world/Clock';
import { suitRows } from '#world/kit/clothes';
import { grant } from '#world/kit/goods';
import { Client } from '#world/testing/Client';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { fashionShowCtrl } from './badges';
import { ClothingSuitShowProxy } from './ClothingSuitShowProxy';
import { FashionShowProxy } from './FashionShowProxy';
import { ClothingSuitShowRefMgr } from './SuitShowRefs';
import { fitsTheme } from './SuitShowRules';
import type { SuitRow } from './view/item/ClothingSuitShowThemeItem';

const DAY = 24 * HOUR;
const GIRLS = 1;
const ROSE = 111;
const WARDROBE = [106, ROSE, 103];

const { world, player } = await startTestGame((made) => {
  advanceToMondayNoon(made);
  setStartLevel(made, 26);
  made.events.on('created', ({ record }) => {
    for (const piece of WARDROBE.flatMap((id) => suitRows.get(id)!.clothingRefIds)) record.items[piece] = 1;
  });
});

const show = () => ClothingSuitShowProxy.re.getClothingSuitShowBO();
const shownIncome = () => (ViewMgr.it.getMediator('ClothingSuitShowView')!.view as ClothingSuitShowViewUI).lbCount.text;
const hasBadge = (...steps: (string | number)[]): boolean => RPMgr.isShow(fashionShowCtrl.path(...steps));

/** Index of the suit with this name in the dialog's list. */
function rowOf(view: 'ClothingSuitShowThemeFreeDialog', name: string): number {
  const { listeItem } = ViewMgr.it.getMediator(view)!.view as ClothingSuitShowThemeFreeDialogUI;
  return listeItem.array.findIndex((row: SuitRow) => row.suit.name === name);
}

async function advanceTime(time: number): Promise<void> {
  world.clock.leap(time);
  await syncServerTime();
}

it('pays the income that the suit show displays', async () => {
  do {
    await advanceTime(7 * DAY);
    await ClothingSuitShowProxy.re.sendClothingSuitShowInfoReqMsg();
  } while (show().getCurClothingSuitShowRef()?.clothingSuitShowRefId !== GIRLS);
  // The skipped weeks ended a theatre season. Wait until its result is shown, so that `returnToCity` closes it.
  await driver.settle();
  await returnToCity(driver);
  await GetWayMgr.it.pushMediatorOfId(eOpenRefId.fashionShow);
  await driver.settle();
  // Collect the income of earlier themes first, so that the test counts only new income.
  await driver.tap('boxMain');
  await closeRewardDialog();
  expect(hasBadge(RPPath.Clothing_Suit_Battle, GIRLS)).toBe(true);
  await driver.tap('btnGointobattle');
  await driver.settle();
  expect(hasBadge(RPPath.Clothing_Suit_Battle, GIRLS)).toBe(false);
  await waitForText('ClothingSuitShowView/labMinute', '41');

  await advanceTime(10 * MINUTE);
  await driver.until(() => shownIncome() === '1410');
  const before = player.record.items[205015] ?? 0;
  await driver.tap('boxMain');
  await closeRewardDialog();
  expect(player.record.items[205015]! - before).toBe(1410);
  expect(shownIncome()).toBe('0');
});

it('takes a suit off its display stand', async () => {
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('v3/boxSkipSuit');
  await driver.settle();
  const row = (suit: string) => rowOf('ClothingSuitShowThemeFreeDialog', suit);
  await driver.tap(`listeItem/${row('蔷薇学姐')}/btnAgree`);
  expect(tips).toHaveBeenLastCalledWith('这套衣裳正在主秀台上');
  await driver.tap(`listeItem/${row('春日茶会')}/btnAgree`);
  await driver.settle();
  expect(show().getCmdClothingSuitShowSeatInfo(GIRLS, 3).playerId).toBe(-1);
  await waitForText('ClothingSuitShowView/labMinute', '35');
  await driver.closeView('ClothingSuitShowThemeFreeDialog');
});

it("labels a borrowed suit with the owner's name", async () => {
  await driver.tap('boxAssist');
  await driver.settle();
  const { targetName, suitRefId, targetId } = show().chooseInfo[0]!;
  await driver.tap('listItem/0/btnAgree');
  await driver.settle();
  expect(show().isRequestClothingSuit(targetId, suitRefId)).toBe('waiting');
  world.clock.advance(MINUTE);
  await driver.until(() => show().isRequestClothingSuit(targetId, suitRefId) === 'agreed');
  await driver.closeView('ClothingSuitShowHelpDialog');
  await ClothingSuitShowProxy.re.sendClothingSuitShowPutOnReqMsg(GIRLS, 1, suitRefId, targetId);
  await waitForText('v1/lbOwner', `${targetName}的衣裳`);
});

it("opens another player's suit show from the ranking", async () => {
  await driver.tap('boxRank');
  await driver.settle();
  const [first, second] = ClothingSuitShowProxy.re.getRanks();
  const other = first!.getPlayerId() === player.id ? second! : first!;
  await driver.tap(`list/${other.getRank() - 1}/btnExchange`);
  await waitForText('labNotOpen', `${other.getNickname()}的秀台`);
  await driver.closeView('ClothingSuitShowTarPlayerView');
  await driver.closeView('ClothingSuitShowRankDialog');
});

it('shows a badge for new requests to borrow a suit until the player views them', async () => {
  const borrow = RPPath.Clothing_Suit_Borrow;
  expect(hasBadge(borrow)).toBe(false);
  world.clock.advance(DAY);
  await driver.until(() => hasBadge(borrow));
  await driver.tap('boxAssist');
  await driver.settle();
  await driver.tap('ClothingSuitShowHelpDialog/tab/1');
  await driver.tap('listItem/0/btnAgree');
  await driver.until(() => show().receive.some(({ isAgree }) => isAgree));
  await driver.closeView('ClothingSuitShowHelpDialog');
  await driver.settle();
  expect(hasBadge(borrow)).toBe(false);
});

it('removes a request to borrow a suit once the borrower has reached the limit', async () => {
  const [other] = await Client.enter(world, 'b');
  const borrow = (targetId: number, suitRefId: number) =>
    other.send(CmdCode.ClothingSuitShowAskForHelp, { targetId, suitRefId });
  await driver.tap('boxAssist');
  await driver.tap('ClothingSuitShowHelpDialog/tab/1');
  const { listItem } = ViewMgr.it.getMediator('ClothingSuitShowHelpDialog')!.ui;
  await driver.settle();
  const before = listItem.length;
  await borrow(player.id, ROSE);
  await driver.until(() => listItem.length === before + 1);
  const { chooseInfo } = await other.send(CmdCode.ClothingSuitShowHelpInfo, {});
  for (const { targetId, suitRefId } of chooseInfo.filter((one) => one.targetId !== player.id).slice(0, 2))
    await borrow(targetId, suitRefId);
  world.clock.advance(MINUTE);
  await driver.tap(`listItem/${before}/btnAgree`);
  await driver.until(() => listItem.length === before);
  // Players who have borrowed the maximum number of suits see only these suits in the list of offers.
  expect((await other.send(CmdCode.ClothingSuitShowHelpInfo, {})).chooseInfo).toHaveLength(2);
  await driver.closeView('ClothingSuitShowHelpDialog');
  other.socket.close();
});

it('stops accumulating income at the limit', async () => {
  const { boxOpen, lbTime } = ViewMgr.it.getMediator('ClothingSuitShowView')!.view as ClothingSuitShowViewUI;
  await advanceTime(9 * HOUR);
  await driver.until(() => lbTime.text === '00:00:00');
  await driver.until(() => hasBadge(RPPath.Clothing_Suit_Reward));
  const full = shownIncome();
  await advanceTime(HOUR);
  await driver.advance(2000);
  expect(shownIncome()).toBe(full);
  const rates = [];
  for (const theme of [1, 0]) {
    await driver.tap(`ClothingSuitShowView/list/${theme}`);
    rates.push(boxOpen.visible);
  }
  expect(rates).toEqual([false, true]);
});

it('updates the income in the open suit selection when the theme changes', async () => {
  await driver.tap('v1/boxSkipSuit');
  await driver.sees('ClothingSuitShowThemeDialog');
  const { listeItem } = ViewMgr.it.getMediator('ClothingSuitShowThemeDialog')!.ui;
  const before = (listeItem.array[0] as SuitRow).minute;
  await advanceTime(7 * DAY);
  await ClothingSuitShowProxy.re.sendClothingSuitShowInfoReqMsg();
  expect(show().getCurClothingSuitShowRef()?.clothingSuitShowRefId).not.toBe(GIRLS);
  expect((listeItem.array[0] as SuitRow).minute).not.toBe(before);
  await driver.closeView('ClothingSuitShowThemeDialog');
});

it('lists suits to borrow that fit the new theme when the theme changes', async () => {
  const { boxOpen } = ViewMgr.it.getMediator('ClothingSuitShowView')!.view as ClothingSuitShowViewUI;
  const offers = () => show().chooseInfo.map(({ suitRefId }) => suitRows.get(suitRefId)!);
  await driver.open('ClothingSuitShowHelpDialog');
  await driver.until(() => offers().length > 0);
  const before = show().getCurClothingSuitShowRef();
  show().isAsked = true;
  await skipToMidnight(world, 7 - new Date(world.clock.dateOf()).getUTCDay() + 1);
  await driver.until(() => show().getCurClothingSuitShowRef() !== before);
  await driver.settle();
  const theme = show().getCurClothingSuitShowRef()!;
  expect([boxOpen.visible, offers().every((suit) => fitsTheme(theme, suit))]).toEqual([true, true]);
  expect(hasBadge(RPPath.Clothing_Suit_Borrow)).toBe(false);
  await driver.closeView('ClothingSuitShowHelpDialog');
});

it('detects that an offered suit is better than the weakest one on display', () => {
  const { re } = FashionShowProxy;
  const theme = ClothingSuitShowRefMgr.it.getClothingSuitShowRefById(GIRLS)!;
  const own = { playerId: player.id };
  const seats = (...seatInfos: object[]) =>
    re.postFashionShowInfo(new CmdFashionShowInfoRspMsg({ infos: [{ showRefId: GIRLS, seatInfos }] } as never));
  expect(re.hasRedType(theme)).toBe(false);
  seats({ seatRefId: 1, ...own, suitRefId: 111 }, { seatRefId: 2, ...own, suitRefId: 106 });
  expect(re.hasRedType(theme)).toBe(false);
  const offer = { otherHelpSuit: { suitPlayerId: 7, suitRefId: 119, playerName: '阿满' }, infos: [] };
  re.postFashionShowInfo(new CmdFashionShowInfoRspMsg(offer as never));
  expect(re.hasRedType(theme)).toBe(true);
  seats({ seatRefId: 2, ...own, suitRefId: 0 });
  expect(re.hasRedType(theme)).toBe(true);
});

it('shows a badge when a new suit would increase the income', async () => {
  const theme = show().getCurClothingSuitShowRef()!;
  const canImprove = () => hasBadge(RPPath.Clothing_Suit_Battle, theme.clothingSuitShowRefId);
  await ClothingSuitShowProxy.re.sendCmdClothingSuitShowOneKeyPutOnReqMsg(theme.clothingSuitShowRefId);
  await driver.until(() => !canImprove());
  const suits = suitRows.filter((suit) => fitsTheme(theme, suit));
  grant(
    player,
    suits.flatMap(({ clothingRefIds }) => clothingRefIds.map((id) => ({ id, count: 1 }))),
  );
  await driver.until(canImprove);
});
