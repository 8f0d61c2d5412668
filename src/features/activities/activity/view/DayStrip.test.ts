import { expect, it, vi } from 'vitest';
import { List } from '#engine/ui/List';
import type { DayRow } from './DayItem';
import { DayStrip } from './DayStrip';

it('shows only days that bring something, and turns to one that has come', () => {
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
