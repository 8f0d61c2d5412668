import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BagProxy } from '#data/item/BagProxy';
import { ItemProxy } from '#data/item/ItemProxy';
import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { eITEM_TYPE } from '#framework/enums/items';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ItemBox } from '#kit/item/ItemBox';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { BagViewUI } from '#ui/bag/BagView';
import { BagView } from './view/BagView';

const TEA = 200305;
const CROWN = 200315;

function own(counts: Readonly<Record<number, number>>): void {
  ItemProxy.re.clear();
  for (const [id, count] of Object.entries(counts)) ItemProxy.re.setItemNum(Number(id), count);
}

beforeAll(async () => {
  registerProxies([ItemProxy, BagProxy]);
  await setUpViews();
});
beforeEach(() => ViewMgr.it.popAll());

it('sorts items by group and quality, and splits large stacks', async () => {
  own({ 200306: 3, [TEA]: 1200, [CROWN]: 2, 100001: 5e6, 300101: 4 });
  const counts = async (): Promise<string[]> => {
    await driver.settle();
    return (await driver.text('listItem')).split('\n');
  };
  await driver.open('BagView');
  expect(await counts()).toEqual(['1', '1', '999', '201', '3']);
  ItemProxy.re.setItemNum(TEA, -201);
  AppFacade.it.sendNotification(CmdCode.ItemBc, [TEA]);
  expect(await counts()).toEqual(['1', '1', '999', '3']);
  await driver.tap('listItemSelect/1');
  expect(await counts()).toEqual(['4']);
});

it("shows the bag's items when the player leaves the fully scrolled recipe tab", async () => {
  own({ [TEA]: 1 });
  const failed = vi.spyOn(hooks, 'failed');
  await driver.open('BagView');
  await driver.tap('listItemSelect/2');
  const { listItem } = ViewMgr.it.getTop()!.view as BagViewUI;
  const recipes = listItem.length;
  listItem.scrollTo(recipes);
  await driver.tap('listItemSelect/0');
  await driver.settle();
  expect(listItem.array[0]).toMatchObject({ itemRefId: TEA });
  expect(failed).not.toHaveBeenCalled();
});

it('shows a hint if the bag contains no items of the given type', async () => {
  own({ [TEA]: 1 });
  await driver.open('BagView1', eITEM_TYPE.friendGift);
  const { imageTips } = ViewMgr.it.getTop()!.view as BagViewUI;
  expect(imageTips.visible).toBe(true);

  await driver.open('BagView1', eITEM_TYPE.item);
  const { imageTips: noItems } = ViewMgr.it.getTop()!.view as BagViewUI;
  expect(noItems.visible).toBe(false);
  own({});
  AppFacade.it.sendNotification(CmdCode.ItemBc, [TEA]);
  expect(noItems.visible).toBe(true);
});

it('fills fewer than 30 item boxes per frame, even if the bag contains 500 stacks', () => {
  const STACKS = 500;
  own({ [CROWN]: STACKS });
  const filled = vi.spyOn(ItemBox.prototype, 'setData');
  /** Runs `work` and one frame, and returns how often `ItemBox.setData` was called. */
  const costOf = (work = () => {}): number => {
    filled.mockClear();
    work();
    clock.step(16);
    return filled.mock.calls.length;
  };
  const frames = [costOf(() => ViewMgr.it.push(BagView))];
  const { listItem } = ViewMgr.it.getMediator('BagView')!.view as BagViewUI;
  for (let i = 0; i < 20; i++) frames.push(costOf());
  for (let index = 0; index < STACKS; index += 25) {
    frames.push(costOf(() => listItem.scrollTo(index)));
    frames.push(costOf(() => AppFacade.it.sendNotification(CmdCode.ItemBc, [CROWN])));
  }
  expect([frames[0]! > 0, listItem.length]).toEqual([true, STACKS]);
  expect(Math.max(...frames)).toBeLessThan(30);
});
