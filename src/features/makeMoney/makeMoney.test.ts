import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { registerProxies } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdDollarRewardInfoRspMsg, CmdDollarRewardTakeRspMsg } from '#protocol/net';
import type { MakeMoneyTargetDialogUI } from '#ui/task/MakeMoneyTargetDialog';
import { driver } from '../../../tests/driver/headless';
import { openStage } from '../../../tests/driver/screens';
import { TaskProxy } from '../task/TaskProxy';

const { p792: earn, p793: take, p201: taken } = Language;

let answer: { refId: number; progress: number };

beforeAll(async () => {
  vi.spyOn(SocketMgr.it, 'send').mockImplementation(async (code) => {
    const Message = code === CmdCode.DollarRewardTake ? CmdDollarRewardTakeRspMsg : CmdDollarRewardInfoRspMsg;
    return new Message(answer) as never;
  });
  registerProxies([ItemProxy, BagProxy, TaskProxy]);
  await openStage();
});
beforeEach(() => ViewMgr.it.popAll());

/** Opens the dialog, and reads the button of some targets. */
async function buttons(...targets: number[]): Promise<[string, boolean][]> {
  await driver.open('MakeMoneyTargetDialog');
  await driver.settle();
  const { listTab, btnGet } = ViewMgr.it.getTop()!.ui as MakeMoneyTargetDialogUI;
  return targets.map((target) => {
    listTab.selectedIndex = target - 1;
    return [btnGet.label, btnGet.disabled];
  });
}

// The targets ask for 10,000, 100,000, 500,000 and 2,000,000.
it.each([
  [
    'on the way to the third',
    { refId: 3, progress: 120_000 },
    [
      [taken, true],
      [earn, false],
      [earn, false],
    ],
  ],
  [
    'when two are reached at once',
    { refId: 2, progress: 600_000 },
    [
      [taken, true],
      [take, false],
      [take, false],
    ],
  ],
  [
    'when none is left',
    { refId: 0, progress: 600_000 },
    [
      [taken, true],
      [taken, true],
      [taken, true],
    ],
  ],
])('offers what can be done %s', async (_, state, [first, second, third]) => {
  answer = state;
  expect(await buttons(1, state.refId || 2, 3)).toEqual([first, second, third]);
});

it('takes the rewards in order, and goes on to the next one', async () => {
  answer = { refId: 2, progress: 600_000 };
  await buttons(3);
  const tip = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('btnGet');
  expect(tip).toHaveBeenCalledWith(Language.w89);

  const { listTab } = ViewMgr.it.getTop()!.ui as MakeMoneyTargetDialogUI;
  listTab.selectedIndex = 1;
  answer = { refId: 3, progress: 600_000 };
  await driver.tap('btnGet');
  await driver.settle();
  expect([TaskProxy.re.getMakeMoneyTask(), listTab.selectedIndex]).toEqual([3, 2]);
});
