import { expect, it, vi } from 'vitest';
import { Box } from '#engine/ui/Box';
import { List } from '#engine/ui/List';
import type { DayRow } from './DayItem';
import { DayStrip } from './DayStrip';

it("selects the latest day that has begun, and doesn't allow selecting later days", () => {
  const list = new List<DayRow>();
  const [show, refuse] = [vi.fn(), vi.fn()];
  new DayStrip(list, {
    days: [1, 3, 6],
    today: () => 5,
    isReady: () => false,
    isDone: () => false,
    show,
    refuse,
  }).refresh();
  expect([list.array.map(({ day }) => day), show.mock.lastCall]).toEqual([[1, 3, 6], [3]]);
  list.selectedIndex = 2;
  expect([refuse.mock.lastCall, list.selectedIndex, show.mock.calls.length]).toEqual([[6], 1, 1]);
});

it('scrolls to the current day if there are many days', () => {
  const list = new List<DayRow>();
  list.scroll = 'horizontal';
  list.size(200, 100);
  list.itemRender = () => new Box().size(100, 100);
  const [isReady, isDone, show, refuse] = [() => false, () => false, () => {}, () => {}];
  const days = Array.from({ length: 12 }, (_, index) => index + 1);
  new DayStrip(list, { days, today: () => 9, isReady, isDone, show, refuse }).refresh();
  expect(list.startIndex).toBe(8);
});
