/*
 * Drives the bag view headlessly to check what it lists and how it spreads its work. `own` resets
 * the shared item proxy, and each test begins with all views popped. The first test compares stack
 * counts as text, and the second counts calls of `ItemBox.setData` for each frame.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { clock } from '#engine/Clock';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ItemBox } from '#kit/item/ItemBox';
import { CmdCode } from '#protocol/codes';
import type { BagViewUI } from '#ui/bag/BagView';
import { driver } from '../../../tests/driver/headless';
import { openStage } from '../../../tests/driver/screens';

const TEA = 200305;
const CROWN = 200315;

function own(counts: Readonly<Record<number, number>>): void {
  ItemProxy.re.clear();
  for (const [id, count] of Object.entries(counts)) ItemProxy.re.setItemNum(Number(id), count);
}

beforeAll(async () => {
  registerProxies([ItemProxy, BagProxy]);
  await openStage();
});
beforeEach(() => ViewMgr.it.popAll());

it('sorts by kind and quality, cuts stacks, and follows the server', async () => {
  // The crowns don't stack, so 2 of them give '1', '1', while 1200 of the tea are cut into 999 and
  // 201. The 4 of 300101 appear only under the other tab.
  own({ 200306: 3, [TEA]: 1200, [CROWN]: 2, 100001: 5e6, 300101: 4 });
  const counts = async (): Promise<string[]> => {
    await driver.settle();
    return (await driver.text('listItem')).split('\n');
  };
  await driver.open('BagView');
  expect(await counts()).toEqual(['1', '1', '999', '201', '3']);
  // A change, not a new total: 1200 - 201 leaves exactly one full stack of 999.
  ItemProxy.re.setItemNum(TEA, -201);
  AppFacade.it.sendNotification(CmdCode.ItemBc, [TEA]);
  expect(await counts()).toEqual(['1', '1', '999', '3']);
  await driver.tap('listItemSelect/1');
  expect(await counts()).toEqual(['4']);
});

it('spreads 500 stacks over many frames', async () => {
  own({ [CROWN]: 500 });
  const filled = vi.spyOn(ItemBox.prototype, 'setData');
  let most = 0;
  const frame = (): void => {
    clock.step(16);
    most = Math.max(most, filled.mock.calls.length);
    // Cleared after each frame, so that `most` is the busiest single frame and not a running
    // total.
    filled.mockClear();
  };
  await driver.open('BagView');
  for (let i = 0; i < 20; i++) frame();
  const { listItem } = ViewMgr.it.getMediator('BagView')!.view as BagViewUI;
  for (let index = 0; index < 500; index += 25) {
    listItem.scrollTo(index);
    frame();
  }
  expect(most).toBeGreaterThan(0);
  expect(most).toBeLessThan(500 / 3);
});
