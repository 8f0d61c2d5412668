import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { WishTreeUtils } from '#features/draws/wishTree/WishTreeUtils';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { SoulmateProxy } from '#features/story/soulmate/SoulmateProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { WishType } from '#framework/enums/activities';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { FigurePanel } from '#kit/figure/FigurePanel';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { HomeViewUI } from '#ui/home/HomeView';
import { HomeView } from './view/HomeView';

let server: FakeServer;
const home = () => ViewMgr.it.getTop()!.ui as HomeViewUI;

beforeAll(async () => {
  await setUpViews();
  gameHooks.functionClosed = OpenMgr.checkOpen;
});
beforeEach(() => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([PlayerProxy, FuncOpenProxy, FriendProxy, SoulmateProxy, DressProxy]);
});

it('hides the entrance to the farm in the home until the farm unlocks', async () => {
  server.answer(CmdCode.PlayerMansionInfo, { homeName: '听雨轩' });
  ViewMgr.it.push(HomeView);
  expect(home().titleName.text).toBe(Language.p279);
  await driver.settle();
  const { boxDress, boxHoney, boxSoulmate, boxManor, boxFarm, titleName } = home();
  expect(titleName.text).toBe('听雨轩');
  expect([boxDress, boxHoney, boxSoulmate, boxManor, boxFarm].map(({ visible }) => visible)).toEqual([
    true,
    true,
    false,
    false,
    false,
  ]);
  server.tell(CmdCode.FuncOpenBc, { openTime: [{ refId: 5031, openTime: 1 }] });
  expect([boxFarm.visible, boxFarm.imgSpot.gray]).toEqual([true, false]);
  const look = vi.spyOn(WishTreeUtils, 'jumpToWish').mockImplementation(() => {});
  boxHoney.event('click', { currentTarget: boxHoney });
  expect(look).toHaveBeenCalledWith(WishType.DIAMAND, boxHoney);
});

it('shows the player at home without hand-held items and dress trains', async () => {
  const [DRESS, OTHER_DRESS, LANTERN, TRAIN] = [506101, 506102, 511101, 512204];
  const wear = vi.spyOn(FigurePanel.prototype, 'wear');
  vi.spyOn(DressProxy.re, 'getDressClothes').mockReturnValue([OTHER_DRESS, LANTERN]);
  server.answer(CmdCode.PlayerMansionInfo, { clothingInfo: { look: { clothingRefId: [DRESS, LANTERN, TRAIN] } } });
  ViewMgr.it.push(HomeView);
  expect(wear.mock.calls).toEqual([[[OTHER_DRESS]]]);
  await driver.settle();
  expect(wear).toHaveBeenLastCalledWith([DRESS]);
  wear.mockRestore();
});

it('shows only the last visited home if responses arrive out of order', async () => {
  const wear = vi.spyOn(FigurePanel.prototype, 'wear');
  const answers: (() => void)[] = [];
  server.answer(
    CmdCode.OtherHomeInfo,
    ({ playerId }) =>
      new Promise((resolve) =>
        answers.push(() => resolve({ clothingInfo: { look: { clothingRefId: [playerId] } }, unlockHome: true })),
      ),
  );
  for (const playerId of [1, 2]) await driver.open('OtherHomeView', { playerId, serverId: 0, makeMoneySpeed: 0 });
  const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  home().boxManor.event('click');
  while (answers.length < 2) await driver.settle();
  for (const answer of answers.reverse()) {
    answer();
    await driver.settle();
  }
  home().boxManor.event('click');
  expect(wear.mock.calls).toEqual([[[2]]]);
  expect(tips.mock.calls).toEqual([[Language.t37], [Language.p171]]);
});
