import { expect, it, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { stage } from '#engine/Stage';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { raiseLevel } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { TabHostMediator } from '#framework/view/TabHostMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { TitleResInfoItem } from '#kit/counter/TitleResInfoItem';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { enableSandboxPay, startTestGame } from '#tests/driver/play';
import { HOUR } from '#world/Clock';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { VipProxy } from './VipProxy';
import { VipLevelRefMgr } from './VipRefs';
import { CommonRestore } from './view/CommonRestore';

const { player } = await startTestGame(enableSandboxPay);

const ORDER_PAUSE_MS = 5000;
const RESTORED_ITEM = 100014;
const diamonds = (): number => ownedCount(player, DIAMONDS);
/** Closes the dialogs for new clothes and then the reward dialog. */
async function closeRewardDialogs(): Promise<void> {
  for (let shown = ''; shown !== 'ItemRewardDialog'; await driver.settle()) {
    await driver.until(() => !driver.views().at(-1)!.startsWith('Vip'));
    shown = driver.views().at(-1)!;
    await driver.closeView(shown);
  }
}
const plate = (level: number): string => `icon/vip/vip_txt_0${level}.png`;

it('shows the new VIP progress in the diamond shop after a purchase', async () => {
  await driver.tap('viewRes');
  await driver.sees('RechargeDiamondView');
  expect(await driver.text('list/0')).toBe('首购双倍\n60钻石\n贵宾经验 +60\n¥6');
  await driver.tap('list/0');
  await driver.tap('list/1');
  await driver.until(() => ItemUtils.getResItemNum(DIAMONDS) === 220);
  await driver.settle();
  expect(await driver.text('list/0')).toBe('60钻石\n贵宾经验 +60\n¥6');
  expect(await driver.text('progress')).toBe('还差 240 点\nVIP2 等着你\n60/300');
  expect(await driver.skin('imgLevel')).toBe(plate(1));

  await driver.advance(ORDER_PAUSE_MS);
  expect(diamonds()).toBe(220);
  await driver.tap('list/0');
  await driver.until(() => diamonds() === 286);
});

it('grants the gift of each VIP level only once', async () => {
  await driver.tap('btnPrivilege');
  await driver.sees('VipDetailView');
  expect(await driver.text('lbName')).toBe('VIP1 专属礼包');
  await driver.tap('btnLeft');
  expect(await driver.text('btnBuy')).toBe('领取');
  await driver.tap('btnBuy');
  await closeRewardDialogs();
  expect(await driver.text('lbName')).toBe('VIP1 专属礼包');

  await driver.tap('btnBuy');
  await driver.tap('btnConfirm');
  await closeRewardDialogs();
  expect([diamonds(), VipProxy.re.isBuyVipPackage(0), VipProxy.re.isBuyVipPackage(1)]).toEqual([256, true, true]);
  await driver.tap('btnRight');
  await driver.tap('btnBuy');
  expect(driver.views().at(-1)).toBe('VipDetailView');
  expect(VipProxy.re.isBuyVipPackage(2)).toBe(false);
});

it('sells the pack of a VIP level for real money', async () => {
  await driver.open('VipChargeGift');
  expect(await driver.text('btnBuy')).toBe('¥6购买');
  await driver.tap('btnBuy');
  await closeRewardDialogs();
  expect(VipProxy.re.isBuyChargeGift(1)).toBe(true);
  await driver.tap('btnRight');
  expect(await driver.text('lblDesc')).toContain('VIP3');
  await driver.tap('btnBuy');
  expect(driver.views().at(-1)).toBe('VipChargeGift');
});

it('still offers the other VIP packs after one pack was paid several times', async () => {
  for (const _ of VipLevelRefMgr.it.getVipLimitGiftRefs()) player.tell(CmdCode.VipChargeGiftBc, { vipLevel: 1 });
  await driver.settle();
  expect(VipProxy.re.isOpenVipChargeGift()).toBe(true);
});

it('offers the VIP level that unlocks a locked game feature', async () => {
  expect(OpenMgr.checkTipsOpen(eOpenRefId.skipBattle)).toBe(false);
  await driver.sees('VipDialog');
  expect(await driver.skin('imgLv')).toBe(plate(2));
  await driver.tap('btnGo');
  await driver.sees('RechargeDiamondView');
});

it('shows which VIP level allows more purchases of an item', async () => {
  const CARD = 100015;
  await driver.open('CommonBuySelectDialog', [CARD, new ItemVO(DIAMONDS, 20), 3, RESTORED_ITEM]);
  expect(await driver.text('htmlCan')).toBe('VIP2 每天能多买 1 次');
  await driver.closeView('CommonBuySelectDialog');
});

it('starts the countdown below an item counter when the server sends the end time', async () => {
  const next = vi.spyOn(VipProxy.re, 'getModuleLeftRestoreTime').mockReturnValue(0);
  const restore = new CommonRestore();
  restore.setData(RESTORED_ITEM);
  next.mockReturnValue(TimerUtils.serverTime + HOUR);
  await VipProxy.re.requestVipModuleChallengeCountList();
  expect([restore.visible, restore.lbTime.text]).toEqual([true, expect.stringMatching(/^(01:00:00|00:59:)/)]);
  // The player has bought the missing item, so there is nothing left to restore.
  next.mockReturnValue(0);
  driver.answer(CmdCode.VipBuyModuleChallengeCount, {});
  await VipProxy.re.requestVipBuyModuleChallengeCount(RESTORED_ITEM);
  expect(restore.visible).toBe(false);
  restore.destroy();
  next.mockRestore();
});

it("doesn't repeat a refused request for restored items every second", async () => {
  const next = vi.spyOn(VipProxy.re, 'getModuleLeftRestoreTime').mockReturnValue(1);
  const asked = vi.spyOn(VipProxy.re, 'requestVipModuleChallengeCountList').mockRejectedValue(new Error('refused'));
  for (let second = 0; second < 5; second++) await driver.advance(1000);
  expect(asked).toHaveBeenCalledTimes(1);
  next.mockRestore();
  asked.mockRestore();
});

it('shows only one countdown below an item counter that is redrawn', () => {
  const next = vi.spyOn(VipProxy.re, 'getModuleLeftRestoreTime').mockImplementation((item) => {
    return item === RESTORED_ITEM ? TimerUtils.serverTime + HOUR : 0;
  });
  const counter = stage.addChild(new TitleResInfoItem());
  const shown = (item: number): boolean[] => {
    counter.dataSource = item;
    return counter.children.filter((child) => child instanceof CommonRestore).map(({ visible }) => visible);
  };
  expect([shown(RESTORED_ITEM), shown(RESTORED_ITEM), shown(DIAMONDS)]).toEqual([[true], [true], [false]]);
  counter.destroy();
  next.mockRestore();
});

it('updates the tabs of the privilege shop when privileges are unlocked or locked', async () => {
  const { privilegeWeeklyCard, LifelongPrivilege, WeeklyCard } = eOpenRefId;
  const open = new Map([privilegeWeeklyCard, LifelongPrivilege, WeeklyCard].map((id) => [id as number, true]));
  const { checkOpenId } = OpenMgr;
  const check = vi.spyOn(OpenMgr, 'checkOpenId').mockImplementation((id) => open.get(id) ?? checkOpenId(id));
  open.set(LifelongPrivilege, false);
  const shown = () => {
    const host = ViewMgr.it.getMediator('RechargeCardView') as unknown as TabHostMediator;
    const pages = host.boxView.children.filter(({ visible }) => visible);
    return [
      host.tab.items.map(({ $varName }) => Number($varName?.replace('tabFuncId', ''))),
      host.selectedIndex,
      pages.length,
    ];
  };
  await driver.open('RechargeCardView', { data: WeeklyCard });
  await driver.settle();
  expect(shown()).toEqual([[privilegeWeeklyCard, WeeklyCard], 1, 1]);

  open.set(LifelongPrivilege, true);
  player.tell(CmdCode.FuncOpenBc, { openTime: [] });
  await driver.settle();
  expect(shown()).toEqual([[privilegeWeeklyCard, LifelongPrivilege, WeeklyCard], 2, 1]);

  open.set(WeeklyCard, false);
  player.tell(CmdCode.FuncCloseBc, { refId: [] });
  await driver.settle();
  expect(shown()).toEqual([[privilegeWeeklyCard, LifelongPrivilege], 0, 1]);
  await driver.closeView('RechargeCardView');
  check.mockRestore();
});

it('opens no real-money shop while the game is under review for publication', async () => {
  const hidden = vi.spyOn(gameHooks, 'hideRecharge').mockReturnValue(true);
  const before = driver.views();
  await driver.closeView('RechargeDiamondView');
  await driver.open('RechargeDiamondView');
  await driver.until(() => !driver.views().includes('RechargeDiamondView'));
  expect(OpenMgr.checkTipsOpen(eOpenRefId.skipBattle)).toBe(false);
  expect(driver.views()).toEqual(before.slice(0, -1));
  const closed = vi.spyOn(OpenMgr, 'checkOpenId').mockReturnValue(false);
  await driver.open('RechargeCardView');
  await driver.until(() => !driver.views().includes('RechargeCardView'));
  for (const mock of [hidden, closed]) mock.mockRestore();
});

it('sells a VIP pack as soon as the player reaches the required VIP level', async () => {
  await driver.open('VipChargeGift', 3);
  raiseLevel(player, 'vipLevel', 3);
  await driver.settle();
  await driver.tap('btnBuy');
  await driver.until(() => VipProxy.re.isBuyChargeGift(3));
});
