import { describe, expect, it } from 'vitest';
import {
  accrueIncome,
  bonusIncome,
  incomeRate,
  type SuitShowTheme,
  selectBestSuits,
  sumSuitBonuses,
} from './SuitShowRules';

const theme = (showReward: string, suitTypeRefId = '1_3'): SuitShowTheme => ({
  clothingSuitShowRefId: 1,
  suitTypeRefId,
  showReward,
  tabPic: '',
});
const suit = (refId: number, suitTypeRefId: number, clothingSuitShowBuff: number, clothingSuitFreeShowBuff = 4) => ({
  refId,
  suitTypeRefId,
  clothingSuitShowBuff,
  clothingSuitFreeShowBuff,
});
const seats = [
  { clothingSuitShowSeatRefId: 1, type: 2, name: '' },
  { clothingSuitShowSeatRefId: 2, type: 2, name: '' },
  { clothingSuitShowSeatRefId: 3, type: 1, name: '' },
];

it.each([
  ['1_205015_100,1_7_9', 55, 155, 55],
  ['1_205015_3', 10, 3.3, 0.3],
  ['', 10, 0, 0],
])('calculates the income per minute for reward "%s" and a bonus of %i percent', (reward, bonus, rate, share) => {
  expect([incomeRate(theme(reward), bonus), bonusIncome(theme(reward), bonus)]).toEqual([rate, share]);
});

it.each([
  [{ minutes: 0, count: 0 }, 3, { minutes: 3, count: 9.9 }],
  [{ minutes: 8, count: 26.4 }, 5, { minutes: 10, count: 33 }],
  [{ minutes: 12, count: 39.6 }, 5, { minutes: 12, count: 39.6 }],
])('limits uncollected income to ten minutes when %o grows by %i minutes', (waiting, passed, then) => {
  expect(accrueIncome(waiting, passed, 3.3, 10)).toEqual(then);
});

describe('automatic selection of suits to display', () => {
  const own = [suit(101, 1, 10), suit(102, 2, 20, 6), suit(103, 3, 15), suit(104, 2, 20, 8)];
  const best = (...lent: Parameters<typeof selectBestSuits>[3]) => selectBestSuits(theme('1_1_1'), seats, own, lent);

  it('puts the best suits that fit the theme on the theme stands', () => {
    expect(best().map((one) => [one.seat, one.suit, one.bonus])).toEqual([
      [1, 103, 15],
      [2, 101, 10],
      [3, 104, 8],
    ]);
  });

  it("selects a borrowed suit instead of the player's own copy", () => {
    const lent = best({ suit: suit(104, 2, 20, 12), owner: 7 });
    expect(lent.map(({ suit: id, owner }) => [id, owner])).toEqual([
      [103, undefined],
      [104, 7],
      [102, undefined],
    ]);
    expect(sumSuitBonuses(lent)).toBe(33);
  });

  it('selects nothing if the player has no suits', () => {
    expect(selectBestSuits(theme('1_1_1'), seats, [], [])).toEqual([]);
  });
});
