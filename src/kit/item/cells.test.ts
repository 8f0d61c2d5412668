import { beforeAll, expect, it } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { Label } from '#engine/ui/Label';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { CmdPlayerVO } from '#protocol/net';
import { setUpViews } from '#tests/driver/setUpViews';
import { LabelScrollEffect } from '../effect/LabelScrollEffect';
import { kitHooks } from '../hooks';
import { UIHelper } from '../UIHelper';
import { starTier } from './CommonStarItem';
import { CommonTimelimit } from './CommonTimelimit';
import { ItemBox } from './ItemBox';

beforeAll(setUpViews);

it.each([
  [0, 1, 0],
  [5, 1, 5],
  [7, 2, 2],
  [10, 2, 5],
  [11, 3, 1],
])('converts %i stars into tier %i with %i lit stars', (count, tier, lit) => {
  expect(starTier(count)).toEqual({ tier, lit });
});

it.each([
  [5.5, 'com_img_zk03'],
  [6, 'com_img_zk02'],
  [7, 'com_img_zk02'],
  [8, 'com_img_zk01'],
])('shows %d tenths of the full price on a discount tag with the picture %s', (tenths, tag) => {
  const badge = new CommonTimelimit();
  badge.setDiscountData(tenths);
  expect([badge.labNum.text, badge.imgBack.skin]).toEqual([`${tenths}`, `ui/common/${tag}.png`]);
});

it("shows an item box's press effect only if a tap does something", () => {
  registerProxies([ItemProxy]);
  const box = new ItemBox();
  const states = [box.givesWay];
  box.setData(new ItemVO(100002, 1));
  states.push(box.givesWay);
  box.showTipsEnable = false;
  states.push(box.givesWay);
  box.clickHandler = () => {};
  expect([...states, box.givesWay]).toEqual([false, true, false, true]);
});

it('animates a number in steps to its new value', () => {
  const [first, second] = [new Label(), new Label()];
  first.height = second.height = 40;
  const shown: string[] = [];
  second.on('change', shown, () => shown.push(second.text));
  LabelScrollEffect.startVerticalScroll(first, second, 3, 8, 2);
  expect([first.text, shown]).toEqual(['3', ['5']]);
  for (let i = 0; i < 40; i++) clock.step(16);
  expect([first.text, first.y, shown]).toEqual(['8', 0, ['5', '8']]);
});

it('shows the required VIP level on a locked control until the game feature unlocks', () => {
  GlobalData.player = new PlayerData(new CmdPlayerVO({ level: 5 }));
  kitHooks.vipThatOpens = () => 3;
  expect(UIHelper.addVipUnlockItem(stage, 100).visible).toBe(false);
  GlobalData.player.level = 6;
  kitHooks.vipThatOpens = (fnId) => (fnId === 101 ? 3 : 0);
  const badge = UIHelper.addVipUnlockItem(stage, 101);
  expect([badge.visible, badge.lblUnlock.text]).toEqual([true, 'VIP3 解锁']);
  EventCenter.event(NotifyName.FUC_OPEN_NEW, [[101]]);
  expect(badge.destroyed).toBe(true);
  expect(UIHelper.addVipUnlockItem(stage, 102).visible).toBe(false);
});

it.each([
  ['黄金月卡', 16],
  ['银卡', 18],
  ['终身尊享卡', 14],
])("shrinks a month card's name to fit into the badge: %s", (name, size) => {
  kitHooks.monthCard = () => ({ name });
  expect(UIHelper.addMonthCardUnlockItem(stage, 1).lblUnlock.fontSize).toBe(size);
});
