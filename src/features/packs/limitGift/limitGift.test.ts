import { expect, it, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { Hour, Minute } from '#framework/constants';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { enableSandboxPay, startTestGame } from '#tests/driver/play';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { LimitGiftProxy } from './LimitGiftProxy';
import { LimitGiftRefMgr } from './LimitGiftRefs';
import type { LimitGiftDialog } from './view/LimitGiftDialog';

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 4);
  enableSandboxPay(world);
});

const [EXPRESS, TURNOVER, BRICKS, OPENING] = [1, 2, 3, 4];
const BRICK = 200002;
const openGiftIds = (): number[] => LimitGiftProxy.re.gifts.map(({ data }) => data.refId);
const runShortOf = (item: number): boolean => ItemUtils.checkAndShowConsumeEnough([new ItemVO(item, 1e9)]);
/** Closes one view after the other until `view` is on top. */
async function closeViewsUntil(view: string): Promise<void> {
  while (driver.views().at(-1) !== view) {
    if (driver.views().length > 1) await driver.closeView(driver.views().at(-1)!);
    await driver.settle();
  }
}
const toStreet = (): Promise<void> => closeViewsUntil('MainCityView');

async function passTime(ms: number): Promise<void> {
  world.later(ms);
  await syncServerTime();
}

it('closes the dialog for limited-time packs at once if no pack is on offer', async () => {
  await toStreet();
  ViewMgr.it.push('LimitGiftDialog');
  await driver.settle();
  await driver.until(() => !driver.views().includes('LimitGiftDialog'));
});

it('offers a pack for a missing item once the player is back in the main city', async () => {
  // Remove the pack's own picture: the dialog should show the default picture.
  Object.assign(LimitGiftRefMgr.it.getLimitGiftRefById(BRICKS)!, { scene: '' });
  expect(runShortOf(BRICK)).toBe(false);
  await driver.until(() => openGiftIds().length === 1);
  // The dialog that shows where to get bricks comes first.
  await driver.until(() => driver.views().includes('ItemInfoDialog'));
  expect(driver.views()).not.toContain('LimitGiftDialog');
  await closeViewsUntil('LimitGiftDialog');
  expect(await driver.text('lbTitle')).toBe('添砖加瓦');
  const { ui } = ViewMgr.it.getMediator('LimitGiftDialog') as LimitGiftDialog;
  expect(ui.imgScene.skin).toMatch(/^bg\/offer\/\w/);
  await toStreet();
  const left = LimitGiftProxy.re.gifts[0]!.endTime - world.clock.now();
  expect(Math.ceil(left / Hour)).toBe(2);
  expect(await driver.text('viewLimitGift')).toMatch(/^0[12]:\d\d:\d\d$/);
});

it('sells a pack for diamonds only once a day', async () => {
  await driver.tap('viewLimitGift');
  await driver.sees('LimitGiftDialog');
  const [bricks, diamonds] = [ownedCount(player, BRICK), ownedCount(player, DIAMONDS)];
  await driver.tap('btnBuy');
  await driver.sees('CommonBuyPackConfirmDialog');
  await driver.tap('btnOK');
  await driver.until(() => ownedCount(player, BRICK) === bricks + 60 && openGiftIds().length === 0);
  expect(ownedCount(player, DIAMONDS)).toBe(diamonds - 80);
  await toStreet();
  runShortOf(BRICK);
  await toStreet();
  expect(openGiftIds()).toEqual([]);
});

it('keeps a limited-time pack selected when another pack expires', async () => {
  runShortOf(DIAMONDS);
  await driver.until(() => openGiftIds().includes(EXPRESS));
  await toStreet();
  await passTime(30 * Minute);
  EventCenter.event(NotifyName.MAIN_TASK_CLICK, 22);
  await driver.until(() => openGiftIds().includes(OPENING));
  await toStreet();
  expect(openGiftIds()).toEqual([EXPRESS, OPENING]);

  await driver.open('LimitGiftDialog', [1]);
  expect(await driver.text('lbTitle')).toBe('开张大吉');
  await passTime(91 * Minute);
  await driver.until(() => openGiftIds().length === 1);
  expect(await driver.text('lbTitle')).toBe('开张大吉');

  // The pack costs real money, so the goods arrive with a broadcast, not with a response.
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnBuy');
  await driver.until(() => ownedCount(player, DIAMONDS) === before + 60);
  await driver.until(() => !driver.views().includes('LimitGiftDialog'));
  expect(openGiftIds()).toEqual([]);
  await toStreet();
});

it('offers a sold pack again on the next day, for two hours', async () => {
  await passTime(24 * Hour);
  runShortOf(BRICK);
  await driver.until(() => openGiftIds().includes(BRICKS));
  await toStreet();
  await passTime(2 * Hour);
  await driver.until(() => openGiftIds().length === 0);
  expect(openGiftIds()).not.toContain(TURNOVER);
});

it('removes a paid pack on reconnect if the purchase broadcast was lost', async () => {
  runShortOf(DIAMONDS);
  await driver.until(() => openGiftIds().includes(EXPRESS));
  await toStreet();
  const { productId } = LimitGiftProxy.re.gifts.find(({ data }) => data.refId === EXPRESS)!.limitGiftRef!;
  const line = vi.spyOn(player, 'tell').mockReturnValue();
  simulatePayment(player, productId, CmdPayType.LimitGift, `${EXPRESS}`);
  line.mockRestore();
  expect(openGiftIds()).toContain(EXPRESS);
  await GameMgr.it.refreshGame();
  expect(openGiftIds()).toEqual([]);
});
