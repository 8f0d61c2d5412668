import { expect, it } from 'vitest';
import { type CalendarLine, calendar, nextStart, parseCalendar, roundOn } from './calendar';

const [OPENED, CAME] = [100, 103];
const line = { activity: 'fair', from: 2, runs: 3, awards: 1 };

it.each<[string, Partial<CalendarLine>, number, readonly number[] | null]>([
  ['none before the first day', {}, 100, null],
  ['play phase from the first day', {}, 101, [0, 101, 104, 105]],
  ['reward phase after the play phase', {}, 104, [0, 101, 104, 105]],
  ['none after the reward phase', {}, 105, null],
  ['next round of a repeated activity', { every: 7 }, 108, [1, 108, 111, 112]],
  ['none between two rounds', { every: 7 }, 106, null],
  ['start on the day of registration', { from: 'registration' }, 103, [0, 103, 106, 107]],
  ['start on a date', { from: '1970-04-12' }, 101, [0, 101, 104, 105]],
  ['none if withdrawn', { off: true }, 101, null],
])("finds today's round of a calendar entry: %s", (_, more, today, expected) => {
  const round = roundOn({ ...line, ...more }, today, OPENED, CAME);
  expect(round && [round.nth, round.start, round.end, round.close]).toEqual(expected);
});

it.each<[string, Partial<CalendarLine>, number, number | null]>([
  ['first round', {}, 100, 101],
  ['date more than 100 days ahead', { from: '1971-01-01' }, 100, 365],
  ['next round of a repeated activity', { every: 200 }, 101, 301],
  ['none after the only round', {}, 101, null],
  ['none if withdrawn', { off: true }, 100, null],
])('finds the next start of a calendar entry: %s', (_, more, today, expected) => {
  expect(nextStart({ ...line, ...more }, today, OPENED)).toBe(expected);
});

it.each([
  { from: 'soon' },
  { from: '2026-1-5' },
  { from: '2026-02-30' },
  { runs: '3' },
  { runs: 0 },
  { every: 6.5 },
  { off: 'true' },
  { award: 1 },
])('leaves out a calendar entry with %o', (wrong) => {
  const read = parseCalendar(JSON.stringify([line, { ...line, ...wrong }]));
  expect(read).toEqual({ lines: [line], faults: [expect.stringContaining('entry 2')] });
  expect(() => parseCalendar('[')).toThrow();
});

it('schedules at least one activity of limited time for each of the first 100 days', () => {
  const passing = calendar.lines.filter(({ runs, every = 0 }) => every > runs);
  const isOn = (day: number) => passing.some((line) => day < (roundOn(line, day, 1, 1)?.end ?? 0));
  const days = Array.from({ length: 100 }, (_, i) => i + 1);
  expect(days.filter((day) => !isOn(day))).toEqual([]);
});
