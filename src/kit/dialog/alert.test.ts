import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '../../../tests/driver/headless';
import { openStage } from '../../../tests/driver/screens';
import { askPrice } from '../view/ask';

const DIAMONDS = 100002;
const done: string[] = [];
const act = (name: string) => () => void done.push(name);

beforeAll(async () => {
  registerProxies([ItemProxy]);
  await openStage();
});
beforeEach(() => {
  ViewMgr.it.popAll();
  ItemProxy.re.clear();
  done.length = 0;
});

it('shows and does what was asked last', async () => {
  const dismissed = Array(9).fill(undefined);
  await driver.open('CommonAlertDialog', ['Sell?', act('sell'), act('keep'), ...dismissed.slice(1), act('no answer')]);
  await driver.open('CommonAlertDialog', ['Buy?', act('buy'), null, 'Shop']);
  expect(ViewMgr.it.getTop()!.view).toMatchObject({ htmlContent: { html: 'Buy?' }, lbTitle: { text: 'Shop' } });
  await driver.tap('btnConfirm');
  expect(done).toEqual(['no answer', 'buy']);
});

it('forgets its actions when the player is sent back to the login', async () => {
  await driver.open('CommonAlertDialog', ['Sell?', act('sell')]);
  AppFacade.it.sendNotification(NotifyName.OPEN_LOGIN_VIEW);
  await driver.tap('btnConfirm');
  expect([driver.views(), done]).toEqual([[], []]);
});

it('can be confirmed only when the seconds are over', async () => {
  await driver.open('CommonTimerAlertDialog', ['Leave?', act('left'), undefined, '', 'Go', 3]);
  expect(await driver.text('btnConfirm')).toBe('3秒');
  await driver.advance(2000);
  expect(await driver.text('btnConfirm')).toBe('1秒');
  await driver.advance(1000);
  expect(await driver.text('btnConfirm')).toBe('Go');
  await driver.tap('btnConfirm');
  expect(done).toEqual(['left']);
});

it.each([
  ['nothing to pay', [], 0, '', true],
  ['too little', [new ItemVO(DIAMONDS, 20)], 19, '', false],
  ['confirmed', [new ItemVO(DIAMONDS, 20)], 20, 'btnConfirm', true],
  ['closed', [new ItemVO(DIAMONDS, 20)], 20, 'btnClose', false],
])('asks for a price: %s', async (_, cost, owned, tap, answer) => {
  const tips = vi.spyOn(gameHooks, 'showTips');
  tips.mockClear();
  ItemProxy.re.setItemNum(DIAMONDS, owned);
  const asked = askPrice(cost, 'Once more?');
  if (tap) await driver.tap(tap);
  await driver.settle();
  expect(await asked).toBe(answer);
  expect(tips).toHaveBeenCalledTimes(owned === 19 ? 1 : 0);
});
