/*
 * Checks the dialog with the money targets and the list of ways to earn money through their real
 * views, with a fake server. A test of the dialog sets the server's answer first, because the
 * dialog requests its data while opening. The answer's `refId` is the first unclaimed target, or 0
 * once all are claimed, and `progress` is the money earned so far.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import { call } from '#engine/Handler';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { MakeMoneyTargetDialogUI } from '#ui/makeMoney/MakeMoneyTargetDialog';
import type { MakeMoneyViewUI } from '#ui/makeMoney/MakeMoneyView';
import type { MakeMoneyItem } from './view/item/MakeMoneyItem';

const { p792: earn, p793: take, p201: taken } = Language;

let server: FakeServer;

beforeAll(async () => {
  server = connectFakeServer();
  registerProxies([ItemProxy, BagProxy, TaskProxy]);
  await setUpViews();
});
// Undoes spies on `gameHooks` and closes views, since tests look at the top view and at the list
// of open ones.
beforeEach(() => {
  vi.restoreAllMocks();
  ViewMgr.it.popAll();
});

/**
 * Opens the dialog with the money targets. For each of the given targets, returns the button's label and whether the
 * button is disabled.
 */
async function buttons(...targets: number[]): Promise<[string, boolean][]> {
  await driver.open('MakeMoneyTargetDialog');
  // The list stays empty until the server's answer has arrived, and selecting a target needs its
  // rows.
  await driver.settle();
  const { listTab, btnGet } = ViewMgr.it.getTop()!.ui as MakeMoneyTargetDialogUI;
  return targets.map((target) => {
    // Ids start at 1, indexes at 0. Selecting runs the dialog's select handler, which updates the
    // button before it is read.
    listTab.selectedIndex = target - 1;
    return [btnGet.label, btnGet.disabled];
  });
}

// Targets 1 to 4 require earnings of 10,000, 100,000, 500,000 and 2,000,000.
it.each([
  [
    'the third target is in progress',
    { refId: 3, progress: 120_000 },
    [
      [taken, true],
      [earn, false],
      [earn, false],
    ],
  ],
  [
    'two targets were reached at once',
    { refId: 2, progress: 600_000 },
    [
      [taken, true],
      [take, false],
      [take, false],
    ],
  ],
  [
    'all rewards are claimed',
    { refId: 0, progress: 600_000 },
    [
      [taken, true],
      [taken, true],
      [taken, true],
    ],
  ],
])(
  "shows on the button whether a money target's reward can be claimed: %s",
  async (_, state, [first, second, third]) => {
    server.answer(CmdCode.DollarRewardInfo, state);
    // For a `refId` of 0, the second target is checked instead. With 2 and 600,000, target 3 is
    // labelled as claimable although target 2 has to come first.
    expect(await buttons(1, state.refId || 2, 3)).toEqual([first, second, third]);
  },
);

it('selects the last money target when all rewards are claimed', async () => {
  server.answer(CmdCode.DollarRewardInfo, { refId: 0, progress: 600_000 });
  await buttons();
  const { lbDesc, listTab } = ViewMgr.it.getTop()!.ui as MakeMoneyTargetDialogUI;
  expect([listTab.selectedIndex, lbDesc.text]).toEqual([listTab.length - 1, listTab.array.at(-1)?.desc]);
});

it('claims the rewards of money targets only in order', async () => {
  server.answer(CmdCode.DollarRewardInfo, { refId: 2, progress: 600_000 });
  await buttons(3);
  const tip = vi.spyOn(gameHooks, 'showTips');
  // Target 3 needs 500,000 and is reached, but target 2 is still unclaimed.
  await driver.tap('btnGet');
  expect(tip).toHaveBeenCalledWith(Language.w89);

  const { listTab } = ViewMgr.it.getTop()!.ui as MakeMoneyTargetDialogUI;
  listTab.selectedIndex = 1;
  server.answer(CmdCode.DollarRewardTake, { refId: 3, progress: 600_000 });
  await driver.tap('btnGet');
  await driver.settle();
  // The answer to the claim moves the current target from 2 to 3, and the selection follows from
  // index 1 to 2.
  expect([TaskProxy.re.getMakeMoneyTask(), listTab.selectedIndex]).toEqual([3, 2]);
});

it('keeps the list of ways to earn money open if the selected feature is locked', async () => {
  // Row indexes in `waysToEarn`, counted with the gold cards as row 0. The two ways take different
  // routes: one through `GetWayMgr`, the other through `VehicleUtil`.
  const [CELEBRATION, VEHICLES] = [2, 7];
  registerProxies([BuildingProxy, ShopProxy]);
  const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  tips.mockClear();
  vi.spyOn(gameHooks, 'functionClosed').mockReturnValue('敬请期待');
  vi.spyOn(gameHooks, 'getAwayRow').mockImplementation((id) => GetAwayRefMgr.it.getGetAwayRefById(id));
  await driver.open('MakeMoneyView');
  await driver.settle();
  const { panel } = ViewMgr.it.getTop()!.ui as MakeMoneyViewUI;
  for (const way of [CELEBRATION, VEHICLES]) {
    panel.scrollTo(way);
    call((panel.getCell(way) as MakeMoneyItem).btnGo.clickHandler);
  }
  expect([tips.mock.calls, driver.views()]).toEqual([[['敬请期待'], ['敬请期待']], ['MakeMoneyView']]);
});

it('keeps the selected money target after a reconnect', async () => {
  server.answer(CmdCode.DollarRewardInfo, { refId: 3, progress: 120_000 });
  await buttons(1);
  await TaskProxy.re.sendDollarRewardInfo();
  // Target 3 is the current one, so jumping back to it would give index 2.
  expect((ViewMgr.it.getTop()!.ui as MakeMoneyTargetDialogUI).listTab.selectedIndex).toBe(0);
});
