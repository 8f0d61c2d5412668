import { expect, it, vi } from 'vitest';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { WishType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showReward } from '#kit/reward/showReward';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import type { DrawnDialogUI } from '#ui/wishTree/DrawnDialog';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { wishTreeBadges } from './badges';
import type { WishTreeView } from './view/WishTreeView';
import { WishTreeProxy } from './WishTreeProxy';
import { WishTreeUtils } from './WishTreeUtils';

const [COIN, LEAF, CARD, DRESS, SHOES, PLAIN] = [200112, 100037, 200044, 506141, 508141, 508205];

const { player } = await startTestGame((world) => setStartLevel(world, 27));
const top = (): string | undefined => driver.views().at(-1);
const lights = (...steps: (string | number)[]): boolean => RPMgr.isShow(wishTreeBadges.path(...steps));

/** Swipes over the wish tree's water to start a draw. */
const stroke = (): Promise<void> => driver.scroll('boxDraw', 120, 20);

/** Closes the dialogs that present new clothes until the list of prizes is on top. */
async function closePresentations(): Promise<void> {
  for (;;) {
    await driver.until(() => top() !== 'WishTreeView');
    await driver.settle();
    if (top() === 'ItemRewardDialog') return;
    await driver.closeView(top()!);
    await driver.settle();
  }
}

it('shows the required level if the player draws before the wish tree unlocks', async () => {
  const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  player.tell(CmdCode.FuncCloseBc, { refId: [eOpenRefId.wishTree] });
  await driver.open('WishTreeView');
  await driver.tap('btnTen');
  await driver.until(() => tips.mock.lastCall?.[0] === '达到27级后开启');
  expect(top()).toBe('WishTreeView');
  player.tell(CmdCode.FuncOpenBc, { openTime: [{ refId: eOpenRefId.wishTree, openTime: 1 }] });
  await driver.closeView('WishTreeView');
  tips.mockRestore();
});

it("shows the wish tree's discount while the player has the required VIP level", async () => {
  await driver.open('WishTreeView');
  await driver.settle();
  const { imgDiscount } = ViewMgr.it.getMediator('WishTreeView')!.ui;
  expect(imgDiscount.visible).toBe(false);
  const tell = (int64Value: number): void =>
    player.tell(CmdCode.PlayerBc, { attr: [{ key: 'vipLevel', type: 'int64', int64Value }] });
  tell(8);
  await driver.until(() => imgDiscount.visible);
  tell(0);
  await driver.until(() => !imgDiscount.visible);
  await driver.closeView('WishTreeView');
});

it('draws ten times at the wish tree after a swipe', async () => {
  await driver.until(() => lights(1, 'Ten'));
  expect(ownedCount(player, COIN)).toBe(10);
  await driver.open('WishTreeView');
  await waitForText('costTen', '10');
  await driver.tap('btnTen');
  await waitForText('txtMsg', '要在「金光许愿」许 10 个愿吗？');
  await driver.tap('btnOK');
  // The player can still leave before the swipe that starts the draw.
  await driver.tap('btnBack');
  await driver.until(() => !driver.views().includes('WishTreeView'));
  await driver.open('WishTreeView');
  await driver.tap('btnTen');
  await driver.tap('btnOK');
  // A tap doesn't start the draw: the hint stays visible.
  await driver.tap('boxDraw');
  await driver.text('boxDraw/lbTip');
  expect(ownedCount(player, COIN)).toBe(10);
  // Analytics link the request to the tapped button.
  expect(BeMgr.it.getOperationId(CmdCode.WishTree)).toBeDefined();
  await stroke();
  await closePresentations();
  expect([ownedCount(player, COIN), ownedCount(player, LEAF), ownedCount(player, DRESS)]).toEqual([0, 50, 1]);
  // The list begins with the leaves (a currency) that every draw brings, before the ten prizes.
  await waitForText('ItemRewardDialog/listItem/0', '50');
  await driver.closeView('ItemRewardDialog');
  await waitForText('lblCount', '再许 40 个愿，必得一件心愿衣裳');
  await driver.until(() => !lights(1, 'Ten'));
});

it('asks for no confirmation before a free draw', async () => {
  UserLocalStore.setSkipWishAni(true);
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnOne');
  await closePresentations();
  showReward([new ItemVO(CARD, 1)]);
  await driver.settle();
  await waitForText('btnAgain', '再许一个愿');
  await waitForText('cost', '60');
  expect(ownedCount(player, DIAMONDS)).toBe(before);
  await driver.tap('btnAgain');
  await driver.until(() => ownedCount(player, DIAMONDS) === before - 60);
  await closePresentations();
  expect(lights(1, 'Free')).toBe(false);
});

it('asks for a rating of the game only once', async () => {
  const rated = vi.spyOn(SdkPlatform.instance, 'ratedApp');
  driver.answer(CmdCode.IosRatingBc, {});
  await driver.settle();
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
  expect(rated).toHaveBeenCalledTimes(1);
  // Let the server refuse the draw: it has no diamonds for this player, but the client still shows some.
  const items = { ...player.record.items };
  player.record.items[DIAMONDS] = 0;
  await driver.tap('btnTen');
  await driver.tap('btnOK');
  await driver.sees('WishTreeView');
  await driver.settle();
  expect(top()).toBe('WishTreeView');
  Object.assign(player.record.items, items);
  await driver.tap('btnOne');
  await driver.tap('btnOK');
  await closePresentations();
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
  expect(rated).toHaveBeenCalledTimes(1);
});

it('lists all prizes if the player skips the presentation of new clothes', async () => {
  const pieces = [DRESS, SHOES].map((id) => new ItemVO(id, 1));
  const draw = vi.spyOn(WishTreeProxy.re, 'sendWishTreeReq').mockResolvedValueOnce([new ItemVO(PLAIN, 1)]);
  await driver.tap('btnTen');
  await driver.tap('btnOK');
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  draw.mockResolvedValueOnce(pieces);
  await driver.tap('btnTen');
  await driver.tap('btnOK');
  await driver.sees('DressDetailView');
  await driver.tap('btnSkip');
  await closePresentations();
  await driver.tap('btnDress');
  await driver.closeView('DressMainView');
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  draw.mockRestore();
});

it("turns to the wish tree's moonlight page after a long swipe", async () => {
  await driver.scroll('boxSubject', -90, 0);
  await waitForText('titleName', '金光许愿');
  await driver.scroll('boxSubject', -110, 0);
  await waitForText('titleName', '月光许愿');
  await driver.tap('btnOne');
  await closePresentations();
  await driver.closeView('ItemRewardDialog');
  grant(player, [{ id: CARD, count: 1 }]);
  await driver.until(() => lights('WishCard'));
  await driver.tap('btnWishCard');
  await driver.tap('btnSure');
  await driver.sees('DressDetailView');
  expect(ownedCount(player, CARD)).toBe(0);
});

it('repeats a draw from the same pool, even if another page is open', async () => {
  await closeViewsAbove('WishTreeView');
  grant(player, [{ id: LEAF, count: 10 }]);
  const [diamonds, leaves] = [DIAMONDS, LEAF].map((id) => ownedCount(player, id));
  ViewMgr.it.push('WishTreeDressDetailDialog', [[new ItemVO(LEAF, 5)], null, WishType.DIAMAND, false]);
  await driver.sees('ItemRewardDialog');
  // The wardrobe button is hidden because no clothes were won.
  expect((ViewMgr.it.getMediator('ItemRewardDialog')!.ui as DrawnDialogUI).btnDress.visible).toBe(false);
  await driver.tap('btnAgain');
  await closePresentations();
  expect(ownedCount(player, DIAMONDS)).toBe(diamonds! - 60);
  expect(ownedCount(player, LEAF)).toBeGreaterThan(leaves!);
  await waitForText('titleName', '金光许愿');
});

it('closes the wish card dialog when the player goes to the moonlight page', async () => {
  await closeViewsAbove('WishTreeView');
  await driver.tap('btnWishCard');
  await driver.tap('WishTreeCardDialog/btnSure');
  await driver.tap('btnGO');
  await waitForText('titleName', '月光许愿');
  expect(driver.views()).toEqual(['MainCityView', 'WishTreeView']);
});

it('hides the button for ten draws if the pool has no price for them', async () => {
  await closeViewsAbove('WishTreeView');
  const [diamond, silver] = WishTreeUtils.getPoolRefs();
  const pools = [diamond!, { ...silver!, type: 9, tenPrice: '' }];
  vi.spyOn(WishTreeUtils, 'getPoolRefs').mockReturnValue(pools);
  await driver.closeView('WishTreeView');
  await driver.open('WishTreeView');
  const { btnTen, imgGround } = (ViewMgr.it.getMediator('WishTreeView') as WishTreeView).ui;
  expect(btnTen.visible).toBe(true);
  await driver.tap('btnRight');
  expect(btnTen.visible).toBe(false);
  // A pool of an unknown type keeps the previous background.
  expect(imgGround.skin).not.toBe('');
});

it('opens the newest of several wish tree pools of the same type', async () => {
  await closeViewsAbove('WishTreeView');
  await driver.closeView('WishTreeView');
  const [diamond] = WishTreeUtils.getPoolRefs();
  vi.spyOn(WishTreeUtils, 'getPoolRefs').mockReturnValue([diamond!, { ...diamond!, poolName: '新愿' }]);
  WishTreeUtils.jumpToWish(WishType.DIAMAND);
  await waitForText('titleName', '新愿');
});
