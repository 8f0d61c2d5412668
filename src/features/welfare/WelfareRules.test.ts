/*
 * Checks the sign-in calendar and the gift hours against worked examples. The calendar cases write
 * the states of rows 1 to 4 as one string, a digit of `eMonthSignlnState` for each row.
 */
import { expect, it } from 'vitest';
import { dayOfMonth, isInTime, type MonthSign, signStateOf } from './WelfareRules';

/**
 * `signInAgain` is 0 unless given, so a signed today shows 3 until the last case sets it to 2.
 */
const sign = (progressRefId: number, todayRefId: number, currRefId: number, signIn: boolean, signInAgain = 0) =>
  ({ progressRefId, todayRefId, currRefId, signIn, signInAgain }) satisfies MonthSign;

it.each([
  ['her first day', sign(1, 1, 0, false), '1000'],
  ['missed days wait for today', sign(4, 2, 1, false), '4100'],
  ['and can be bought one after the other', sign(4, 2, 2, true), '4320'],
  ['with one bought', sign(4, 2, 3, true), '4342'],
  ['until none is left', sign(4, 2, 4, true), '4344'],
  ['with both gifts of the day', sign(2, 2, 2, true, 2), '4400'],
])('%s', (_, now, states) => {
  expect([1, 2, 3, 4].map((refId) => signStateOf(refId, now)).join('')).toBe(states);
});

it('counts the days of each round from 1', () => {
  expect([1, 30, 31, 60].map(dayOfMonth)).toEqual([1, 30, 1, 30]);
});

it('a gift can be had from the first to the last moment of its hours', () => {
  // 12:00 in milliseconds; the range below is in seconds and ends at 14:00.
  const noon = 43_200_000;
  const times = [noon - 1, noon, noon + 7_200_000, noon + 7_200_001];
  expect(times.map((time) => isInTime('43200_50400', time))).toEqual([false, true, true, false]);
});
