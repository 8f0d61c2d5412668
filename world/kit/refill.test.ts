import { expect, it } from 'vitest';
import { refill } from './refill';

const five = refill(5, 10);

it.each([
  ['comes back one by one', { count: 2, since: 100 }, 125, { count: 4, since: 120, next: 130 }],
  ['waits for the first one', { count: 2, since: 100 }, 109, { count: 2, since: 100, next: 110 }],
  ['ends when it is full', { count: 2, since: 100 }, 999, { count: 5, since: 999, next: 0 }],
  ['leaves what was bought on top', { count: 8, since: 100 }, 125, { count: 8, since: 125, next: 0 }],
  ['survives a clock that was set back', { count: 2, since: 100 }, 50, { count: 2, since: 50, next: 60 }],
])('supply %s', (_, own, now, expected) => {
  expect(five(own, now)).toEqual(expected);
});
