import { afterEach, expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { loader } from '#engine/load/Loader';
import { Tab } from '#engine/ui/Tab';
import { gameHooks } from '#framework/hooks';
import { bindTabs } from './bindTabs';

const shops = ['绸缎', '珠宝,首饰', '花店'].map((name, i) => ({ name, fnId: i + 1 }));
const closed = new Set<number>();
const select = vi.fn();

function bind(tab: Tab, rows = shops, first?: number): void {
  bindTabs(tab, rows, {
    label: ({ name }) => name,
    closed: ({ fnId }) => gameHooks.functionClosed(fnId),
    badge: ({ fnId }) => `shops|${fnId}`,
    select: ({ name }) => select(name),
    first,
  });
}

afterEach(() => {
  closed.clear();
  vi.restoreAllMocks();
});

it("doesn't select a locked tab", () => {
  vi.spyOn(loader, 'loadTexture').mockImplementation(() => {});
  vi.spyOn(gameHooks, 'functionClosed').mockImplementation((id) => (closed.has(id) ? '等级不足' : ''));
  const tips = vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});
  closed.add(2);
  const tab = new Tab();
  bind(tab, shops, 1);
  expect(tab.items.map(({ gray }) => gray)).toEqual([false, true, false]);
  tab.selectedIndex = 1;
  expect([tab.selectedIndex, tips.mock.calls]).toEqual([0, [['等级不足']]]);
  closed.clear();
  tab.selectedIndex = 1;
  RPMgr.show('shops|3');
  expect([select.mock.calls.flat(), RPMgr.isShowByNode(tab.items[2]!)]).toEqual([['绸缎', '珠宝,首饰'], true]);
  bind(tab, shops.slice(1, 2));
  expect([tab.visible, select.mock.calls.length]).toEqual([false, 3]);
});
