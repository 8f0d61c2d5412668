import { beforeAll, beforeEach, expect, it } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { registerProxies } from '#framework/facade/BaseProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { CommonBuyConfirmDialog2UI } from '#ui/kit/count/CommonBuyConfirmDialog2';
import { askBuyCount, askUseCount, confirmCost } from '../view/ask';
import { maxSelectableCount } from './maxSelectableCount';

const DIAMONDS = 100002;
const goods = new ItemVO(200012);

beforeAll(async () => {
  registerProxies([ItemProxy]);
  await setUpViews();
});
beforeEach(() => {
  ViewMgr.it.popAll();
  ItemProxy.re.clear();
});

it.each([
  [{ price: 10, money: 35 }, 3],
  [{ price: 10, money: 0 }, 1],
  [{ price: 0, money: 0, max: 20 }, 20],
  [{ price: 0, max: 0 }, 99],
  [{ price: 10, money: 20, fixed: 5, max: 8 }, 5],
  [{ price: 10, money: 20, fixed: 9, max: 8 }, 8],
])('calculates the highest selectable count for %j: %i', (purse, count) => {
  expect(maxSelectableCount(purse)).toBe(count);
});

it('limits the number of items to buy to what the player can afford', async () => {
  ItemProxy.re.setItemNum(DIAMONDS, 250);
  const bought: number[] = [];
  const buy = (count: number) => void bought.push(count);
  await driver.open('CommonBuyConfirmDialog2', { goods, price: new ItemVO(DIAMONDS, 10), confirm: buy, max: 50 });
  const shown = async () => [await driver.text('input'), await driver.text('txtTotalPrice')];
  await driver.tap('btnMax');
  expect(await shown()).toEqual(['11', '110']);
  await driver.type('input', '500');
  expect(await shown()).toEqual(['25', '250']);
  await driver.type('input', '0');
  expect(await shown()).toEqual(['1', '10']);
  // Typed digits replace the old number, even if the maximum changes after the input has got the focus.
  const { boxNum } = ViewMgr.it.getMediator('CommonBuyConfirmDialog2')!.ui as CommonBuyConfirmDialog2UI;
  const { input } = boxNum;
  input.focus = true;
  boxNum.max = 20;
  input.text += '12';
  expect(await shown()).toEqual(['12', '120']);
  await driver.type('input', '');
  input.focus = false;
  expect([input.labelNode.text, await driver.text('txtTotalPrice')]).toEqual(['12', '120']);
  await driver.type('input', '1');
  await driver.tap('btnAdd');
  await driver.tap('btnOK');
  expect(bought).toEqual([2]);
});

it.each([
  ['btnOK', 1],
  ['btnCancel', 0],
  ['btnClose', 0],
])('returns the number of items to buy or use after a tap on %s: %i', async (button, count) => {
  ItemProxy.re.setItemNum(DIAMONDS, 250);
  const asked = askBuyCount({ goods, price: new ItemVO(DIAMONDS, 10), max: 5 });
  await driver.tap(`CommonBuyConfirmDialog2/${button}`);
  await driver.settle();
  const used = askUseCount(goods);
  await driver.tap(`CommonUseConfirmDialog/${button}`);
  await driver.settle();
  expect([await asked, await used]).toEqual([count, count]);
});

it.each([
  ['btnConfirm', true],
  ['btnCancel', false],
  ['btnClose', false],
])('resolves the payment question `confirmCost` after a tap on %s: %s', async (button, pays) => {
  ItemProxy.re.setItemNum(DIAMONDS, 250);
  const asked = confirmCost([new ItemVO(DIAMONDS, 10)], 'One more?');
  await driver.tap(`CommonAlertDialog/${button}`);
  await driver.settle();
  expect(await asked).toBe(pays);
});
