import { afterAll, expect, it, vi } from 'vitest';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { enableSandboxPay, startTestGame } from '#tests/driver/play';
import { runAllActivities, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';

afterAll(runAllActivities());
const { player } = await startTestGame((world) => {
  setStartLevel(world, 30);
  enableSandboxPay(world);
});

const { buildingCat, fiveGodsDirectBuy, investType, kfRankActivityType, MonthlyCard, newHandGiftType, vipChargeGift } =
  CmdPayType;

/** Views must load purchases again after a reconnect, because not every server repeats lost broadcasts. */
it.each([
  ['VipChargeGift', 'VipChargeGift', vipChargeGift, 1006, '1'],
  ['RechargeLifelongPrivilegeView', 'btnBuy', MonthlyCard, 1328, '4'],
  ['GodBuyMain', 'btnBuy', fiveGodsDirectBuy, 1068, ''],
  ['LuckyCatUnlock', 'btnBuy', buildingCat, 1006, '2'],
  ['IndustryMain', 'luckyCat', buildingCat, 1006, '1'],
  ['NewHandGiftView', 'btnBuy', newHandGiftType, 1006, '1'],
  ['InvestShopView', 'list', investType, 1006, '3', 'tab/1'],
  ['KFChallengeRankShopView', 'listContent', kfRankActivityType, 1006, '404', 'listLabel/1'],
])(
  '%s shows a purchase that was paid while the connection was lost',
  async (view, offer, payType, product, name, tab = '') => {
    /** Returns the prices and purchase limits that the control `offer` shows, such as "¥6" and "0/1". */
    const read = async (): Promise<string> => {
      await driver.settle();
      const text = driver.views().includes(view) ? await driver.text(offer) : '';
      return text.match(/.*[¥/].*/g)?.join() ?? '';
    };
    await driver.open(view);
    if (tab) await driver.tap(tab);
    const before = await read();
    expect(before).toContain('¥');
    const line = vi.spyOn(player, 'tell').mockReturnValue();
    simulatePayment(player, product, payType, name);
    line.mockRestore();
    await GameMgr.it.refreshGame();
    expect(await read()).not.toBe(before);
    await driver.closeView(view);
  },
);
