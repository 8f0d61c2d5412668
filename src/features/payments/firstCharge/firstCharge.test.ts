import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import type { IconEntry } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eReceiveStatus } from '#framework/enums/views';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ABTestMgr } from '#platform/abtest/ABTestMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { dyFirstChargeCtrl } from './badges';
import { DyFirstChargeProxy } from './DyFirstChargeProxy';
import { eActivityStatus } from './DyFirstChargeVO';
import { eFirstType } from './FirstChargeRules';
import type { DyFirstChargeDialog } from './view/DyFirstChargeDialog';

const DAY = 86_400_000;
const [GOWN, CROWN] = [506106, 502106];
const { six, eighteen } = eFirstType;
const { world, player } = await startTestGame((world) => setStartLevel(world, 7));
const { re } = DyFirstChargeProxy;
const record = () => re.findFirstOpenActivity()!;

const ui = () => (ViewMgr.it.getMediator('DyFirstChargeDialog') as DyFirstChargeDialog).ui;
const shown = () => [ui().tab.selectedIndex + 1, ui().btnGoto.label, ui().btnGoto.gray];
const hasIcon = (): boolean =>
  (ViewMgr.it.getMediator('MainCityView')!.view as MainCityViewUI).listLeft.array.some(
    ({ row }: IconEntry) => row.refId === eOpenRefId.dyFirstCharge,
  );

/** Closes reward and greeting dialogs until the dialog with the first-payment rewards is on top. */
async function returnToDialog(): Promise<void> {
  await driver.settle();
  for (let top = driver.views().at(-1)!; top !== 'DyFirstChargeDialog'; top = driver.views().at(-1)!) {
    await driver.closeView(top);
    await driver.settle();
  }
}

async function claim(tier: eFirstType, day: number): Promise<void> {
  await returnToDialog();
  await driver.tap('btnGoto');
  await driver.until(() => record().stateOf(tier, day) === eReceiveStatus.isReceive);
  await returnToDialog();
}

async function nextDay(): Promise<void> {
  world.clock.leap(DAY);
  await syncServerTime();
  await re.sendFirstChargeInfoList(record().activityId);
}

it("links to the diamond shop before the player's first payment", async () => {
  await driver.until(hasIcon);
  await driver.open('DyFirstChargeDialog');
  await driver.until(() => ui().boxContent.visible);
  expect(shown()).toEqual([1, '去充值', false]);
  await driver.tap('btnGoto');
  await driver.sees('RechargeDiamondView');
  await driver.closeView('RechargeDiamondView');
});

it("shows the partner as the main reward even if the partner isn't listed first", async () => {
  const row = record().getFirstChargeRef(eighteen)!;
  const { mainReward } = row;
  await driver.tap('img18');
  const name = await driver.text('btnTips2');
  Object.assign(row, { mainReward: mainReward.split(',').reverse().join() });
  await driver.tap('img18');
  expect(await driver.text('btnTips2')).toBe(name);
  Object.assign(row, { mainReward });
  await driver.tap('img6');
});

it.each([
  ['the month cards', 1, 'MonthCardView'],
  ['the diamond shop', 2, 'RechargeDiamondView'],
  ['the diamond shop by default', 0, 'RechargeDiamondView'],
])('opens %s for A/B test group %i', async (_, group, view) => {
  const spies = [
    vi.spyOn(OpenMgr, 'checkOpen').mockReturnValue(''),
    vi.spyOn(ABTestMgr.testConfigCode, 'has').mockReturnValue(true),
    vi.spyOn(ABTestMgr, 'getTestCodeValue').mockReturnValue(group),
  ];
  await driver.tap('btnGoto');
  await driver.until(() => driver.views().at(-1) === view);
  for (const spy of spies) spy.mockRestore();
  await driver.closeView(view);
});

it('grants the outfit for the first payment only once', async () => {
  simulatePayment(player, 1);
  await driver.until(() => record().isHaveFirstChargeReward(six));
  expect([...shown(), record().isHaveFirstChargeReward(eighteen)]).toEqual([1, '领取', false, false]);
  await driver.until(() => RPMgr.isShow(dyFirstChargeCtrl.path()));
  await claim(six, 1);
  expect([GOWN, CROWN].map((piece) => ItemProxy.re.getCount(piece))).toEqual([1, 1]);
  expect(shown()).toEqual([2, '领取', true]);
  await expect(re.sendFirstChargeReward(record().activityId, six)).rejects.toBeDefined();
  await driver.until(() => !RPMgr.isShow(dyFirstChargeCtrl.path()));
});

it('offers more rewards on the days after the first payment', async () => {
  simulatePayment(player, 1);
  simulatePayment(player, 1);
  await driver.until(() => record().isHaveFirstChargeReward(eighteen));
  await nextDay();
  expect([2, 3].map((day) => record().isFirstChargeHaveReward(eighteen, day))).toEqual([true, false]);
  await claim(six, 2);
  await expect(re.sendFirstChargeDailyReward(record().activityId, six, 3)).rejects.toBeDefined();
  await nextDay();
  await claim(six, 3);
  expect(shown()).toEqual([3, '已领取', true]);
  await driver.tap('img18');
  for (const day of [1, 2, 3]) await claim(eighteen, day);
  expect(record().getFirstChargeState()).toBe(eActivityStatus.close);
  await driver.until(() => !hasIcon());
});
