/*
 * Checks the pure date and state calculations of the welfare gifts with fixed inputs, so no
 * server, clock or view is needed. The cases concentrate on the edges: missed and purchased
 * sign-in days, the exact milliseconds at which a timed gift opens and closes, and the change from
 * one week to the next.
 */
import { expect, it } from 'vitest';
import {
  daysToWeekendGift,
  findTimedGift,
  isGiftTime,
  type MonthSignProgress,
  signInDayOf,
  signInStateOf,
} from './WelfareRules';

const sign = (progressRefId: number, todayRefId: number, currRefId: number, signIn: boolean, signInAgain = 0) =>
  ({ progressRefId, todayRefId, currRefId, signIn, signInAgain }) satisfies MonthSignProgress;

// Each expected string has one digit for each of the days 1 to 4, the number of its
// `eMonthSignlnState`. In '4320', day 1 is completed, day 2 has its second gift left, day 3 is for
// sale and day 4 is unavailable until day 3 has been bought.
it.each([
  ['on the first day', sign(1, 1, 0, false), '1000'],
  ["before today's free sign-in, with missed days", sign(4, 2, 1, false), '4100'],
  ["after today's free sign-in, with missed days", sign(4, 2, 2, true), '4320'],
  ['after buying one missed day', sign(4, 2, 3, true), '4342'],
  ['after buying all missed days', sign(4, 2, 4, true), '4344'],
  ['after claiming both gifts of the day', sign(2, 2, 2, true, 2), '4400'],
])('calculates the state of each sign-in day: %s', (_, now, states) => {
  expect([1, 2, 3, 4].map((refId) => signInStateOf(refId, now)).join('')).toBe(states);
});

it('numbers the days of each sign-in round from 1', () => {
  expect([1, 30, 31, 60].map(signInDayOf)).toEqual([1, 30, 1, 30]);
});

// Both ends count as open: 50400 seconds is noon + 7,200,000 ms, and the gift closes one
// millisecond later.
it('offers a timed gift from the first to the last millisecond of its hours', () => {
  const noon = 43_200_000;
  const times = [noon - 1, noon, noon + 7_200_000, noon + 7_200_001];
  expect(times.map((time) => isGiftTime('43200_50400', time))).toEqual([false, true, true, false]);
});

const HOUR = 3_600_000;

// The gifts are open from 6 to 10 and from 11 to 15 o'clock. After the last one, the result is the
// first gift of the next day, so `until` is 6 + 24 = 30 hours.
it.each([
  ['before the first gift of the day', 5 * HOUR, 1, false, 6 * HOUR],
  ['in the last millisecond of a gift', 10 * HOUR, 1, true, 10 * HOUR + 1],
  ['between two gifts', 10 * HOUR + 1, 2, false, 11 * HOUR],
  ['after the last gift of the day', 20 * HOUR, 1, false, 30 * HOUR],
])('finds the current or next timed gift: %s', (_, elapsed, refId, isOpen, until) => {
  const gifts = [
    { refId: 1, rewardTime: '21600_36000' },
    { refId: 2, rewardTime: '39600_54000' },
  ];
  expect(findTimedGift(gifts, elapsed)).toEqual({ gift: gifts[refId - 1], isOpen, until });
});

// Each string runs from Monday to Sunday. On a Tuesday with Saturday's gift taken, the count goes
// to the following week: 1 + 5 - 2 + 7 = 11.
it('counts the days until each weekend gift, for every day of the week', () => {
  const week = (sort: number, isTaken: boolean) =>
    [1, 2, 3, 4, 5, 6, 7].map((weekday) => daysToWeekendGift(sort, weekday, isTaken)).join(' ');
  expect([week(1, false), week(1, true), week(2, false), week(3, false)]).toEqual([
    '5 4 3 2 1 0 6',
    '5 11 10 9 8 7 6',
    '6 5 4 3 2 1 0',
    '7 6 5 4 3 2 1',
  ]);
});
