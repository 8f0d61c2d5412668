import { expect, it } from 'vitest';
import { refill } from './refill';

const five = refill(5, 10);

it.each([
  ['adds one after each interval', { count: 2, since: 100 }, 125, { count: 4, since: 120, next: 130 }],
  ['adds nothing before the first interval ends', { count: 2, since: 100 }, 109, { count: 2, since: 100, next: 110 }],
  ['stops at the maximum', { count: 2, since: 100 }, 999, { count: 5, since: 999, next: 0 }],
  ['keeps a count above the maximum', { count: 8, since: 100 }, 125, { count: 8, since: 125, next: 0 }],
  ['restarts the interval if the clock was set back', { count: 2, since: 100 }, 50, { count: 2, since: 50, next: 60 }],
])('refills a count over time: %s', (_, own, now, expected) => {
  expect(five(own, now)).toEqual(expected);
});
