import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { dataHooks } from '#data/hooks';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { ConstantRefMgr } from '#data/ref/tables/CommonRefs';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { eCURRENCY_INITIAL_TYPE as id } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { registerProxies } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { kitHooks } from '../hooks';
import { TitleResInfoItem } from './TitleResInfoItem';

let counter: TitleResInfoItem;

beforeAll(async () => {
  registerProxies([ItemProxy]);
  await setUpViews();
  kitHooks.restoreLimit = () => 5;
});
beforeEach(() => {
  ItemProxy.re.clear();
  kitHooks.privilegeEnd = () => null;
  counter?.destroy();
  counter = stage.addChild(new TitleResInfoItem());
});

const show = (itemId: number, count: number): string => {
  ItemProxy.re.setItemNum(itemId, count);
  counter.dataSource = itemId;
  return counter.lbCount.text;
};

it('shows the maximum amount of items that are restored over time', () => {
  expect(show(id.DOLLAR, 123_456)).toBe('12.3万');
  const closed = vi.spyOn(gameHooks, 'functionClosed').mockReturnValue('达到19级后开启');
  expect(show(id.HOUSE_CONTRACT, 3)).toBe('3/5');
  closed.mockReturnValue('');
  expect(show(id.HOUSE_CONTRACT, 3)).toBe('3/11');
  closed.mockRestore();
});

it.each([
  ['without a privilege', null, '0/5', '0/5'],
  ['with an expired privilege', -60, '0/8', '0/5'],
  ['with an active privilege', 60, '0/8', '0/8'],
])('raises the maximum amount of an item by privileges: %s', (_, ends, investments, postcards) => {
  vi.spyOn(ConstantRefMgr.it, 'getConstantRefById').mockImplementation((key) => ({
    constantRefId: String(key),
    value: '3',
  }));
  kitHooks.privilegeEnd = () => (ends === null ? null : TimerUtils.serverTime / 1000 + ends);
  expect([show(id.INJECTION_NUM, 0), show(id.POSTCARD, 0)]).toEqual([investments, postcards]);
});

it('updates the counter after income and after a rise of the maximum amount', () => {
  show(id.DOLLAR, 100);
  ItemProxy.re.setItemNum(id.DOLLAR, 50);
  for (let i = 0; i < 50; i++) clock.step(16);
  expect(counter.lbCount.text).toBe('150');
  expect(show(id.PHYSICAL, 3)).toBe('3/5');
  const more = vi.spyOn(kitHooks, 'restoreLimit').mockReturnValue(8);
  EventCenter.eventAll(CmdCode.PlayerBc, { attr: [] } as never);
  expect(counter.lbCount.text).toBe('3/8');
  more.mockRestore();
});

it('animates a changed number and colours it for a moment', () => {
  show(id.DOLLAR, 100);
  const plain = counter.lbCount.color;
  const change = (by: number): string => {
    ItemProxy.re.setItemNum(id.DOLLAR, by);
    EventCenter.event(CmdCode.ItemBc, [[id.DOLLAR]]);
    return counter.lbCount.color;
  };
  expect([change(50), change(-30), change(10)]).toEqual(['#57a74f', '#ea4d49', '#ea4d49']);
  const seen = Array.from({ length: 50 }, () => {
    clock.step(16);
    return Number(counter.lbCount.text);
  });
  expect([seen.some((count) => count > 100 && count < 130), seen.at(-1)]).toEqual([true, 130]);
  expect(counter.lbCount.color).toBe(plain);
  show(id.DIAMONDS, 7);
  expect(counter.lbCount.color).toBe(plain);
});

it('shows where to get more of an item when its counter is tapped', async () => {
  const info = vi.spyOn(dataHooks, 'showItemInfo');
  const money = vi.fn();
  kitHooks.counterTaps.set(id.DOLLAR, money);
  for (const itemId of [id.DOLLAR, id.AUDITION_NUM, id.DIAMONDS]) {
    show(itemId, 0);
    await driver.tap('TitleResInfoItem');
  }
  expect([money.mock.calls.length, info.mock.calls.map(([item]) => item.itemRefId)]).toEqual([1, [id.DIAMONDS]]);
});

it('shakes and flashes the counter of a currency that the player has too little of', () => {
  show(id.DOLLAR, 100);
  const state = () => [counter.imgItem.sway.x !== 0, counter.filters.length];
  const ask = (count: number): void => {
    ItemUtils.checkAndShowConsumeEnough([new ItemVO(id.DOLLAR, count)]);
    clock.step(70);
  };
  ask(100);
  expect(state()).toEqual([false, 0]);
  ask(101);
  expect(state()).toEqual([true, 1]);
  for (let i = 0; i < 20; i++) clock.step(60);
  expect(state()).toEqual([false, 0]);
  ask(101);
  counter.destroy();
  expect(() => clock.step(300)).not.toThrow();
  expect(counter.filters).toEqual([]);
});
