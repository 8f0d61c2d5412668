import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { IdentityProxy } from '#features/account/identity/IdentityProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { AccountManager } from '#platform/login/AccountManager';
import type { AccountDialog } from '#platform/login/view/AccountDialog';
import { GameMgr } from '#platform/procedure/GameMgr';
import { startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { describeUnclearedProxies } from './driver/describeUnclearedProxies';
import { enter, logInAgain, signUp } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

let world: World;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startTestWorld();
  await startClient(world);
});
afterAll(() => world.close());

const inCity = (): Promise<unknown> => driver.until(() => driver.views().join() === 'MainCityView');

it('clears all data of a player from the client at logout', async () => {
  await enter(driver, 'alin');
  await inCity();
  await PlayerProxy.re.requestActiveDesignation(140001);
  await PlayerProxy.re.sendPlayerSaveTempData('INVEST_GIFT', '1');
  await CommonProxy.re.sendPlayerAppendInfoSave('SuperCard', '1');
  await ItemProxy.re.sendItemUse(200301, 1);
  // Include a difficult case: when the logout closes this dialog, the dialog opens another view.
  await driver.open('GlobalTalentGiveDialog', [106]);
  GameMgr.it.forceExitGame();
  await driver.settle();
  expect(describeUnclearedProxies()).toEqual([]);

  await signUp(driver, 'bela');
  await inCity();
  expect([CommonProxy.re.getValue('SuperCard'), PlayerProxy.re.getDesignationInfo(140001)?.active]).toEqual([
    null,
    false,
  ]);
});

it('requires the password after a logout', async () => {
  await driver.open('SetUpView');
  await driver.tap('btnLogout');
  await driver.tap('CommonAlertDialog/btnConfirm');
  await driver.sees('AccountDialog');
  expect((ViewMgr.it.getMediator('AccountDialog') as AccountDialog).ui.btnClose.visible).toBe(false);
  await logInAgain(driver, 'bela');
  await inCity();
});

it('offers the daily reward again after midnight while the player is online', async () => {
  await IdentityProxy.re.sendIdentityDailyReward();
  expect(GlobalData.player.dailyReward).toBe(false);
  world.clock.advance(86_400_000);
  await driver.until(() => GlobalData.player.dailyReward);
});

it('stops presenting new clothes when the player logs out', async () => {
  await driver.closeView('ItemRewardDialog');
  UIHelper.showRewardView([502125, 502121, 502122].map((piece) => new ItemVO(piece, 1)));
  await driver.until(() => driver.views().includes('DressDetailView'));
  GameMgr.it.forceExitGame();
  await driver.sees('AccountDialog');
  await driver.settle();
  expect(driver.views()).toEqual(['LoginView', 'AccountDialog']);
});

it('lets the player switch to another account from the server selection', async () => {
  await logInAgain(driver, 'bela');
  await inCity();
  await driver.open('SetUpView');
  await driver.tap('btnServer');
  await driver.tap('CommonAlertDialog/btnConfirm');
  await driver.tap('btnAccount');
  await logInAgain(driver, 'alin');
  await inCity();
  expect(AccountManager.it.getAccountInfo()!.openId).toBe('alin');
});
