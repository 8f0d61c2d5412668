import { expect, it } from 'vitest';
import * as rules from './StallRules';

const MINUTE = 60_000;

it.each([
  ['no conditions', { level: 0, vip: 0 }, { level: 1, vipLevel: 0 }, true],
  ['VIP level reached', { level: 30, vip: 5 }, { level: 12, vipLevel: 5 }, true],
  ['level reached', { level: 30, vip: 5 }, { level: 30, vipLevel: 0 }, true],
  ['level and VIP level too low', { level: 30, vip: 5 }, { level: 29, vipLevel: 4 }, false],
  ['level too low, no VIP condition', { level: 30, vip: 0 }, { level: 29, vipLevel: 9 }, false],
])('checks whether a stall area or team is unlocked: %s', (_, lock, player, isOpen) => {
  expect(rules.isUnlocked(lock, player)).toBe(isOpen);
});

it.each([
  [100, 2500, 125],
  [100, 0, 100],
  [7, 1500, 8],
  // Needs integer arithmetic: 100 * 1.15 is slightly below 115 in floating point, and would be rounded down to 114.
  [100, 1500, 115],
  [40, rules.homeIncomeBonus([1, 2, 1, 3, 4, 2], 1), 44],
])("increases a stall's income of %i by a bonus of %i ten-thousandths", (base, addition, income) => {
  expect(rules.incomePerMinute(base, addition)).toBe(income);
});

it.each([
  ['no income for an incomplete minute', 10.98, 1250],
  ['income once a minute is complete', 11, 1375],
  ['no income before the start', -3, 0],
  ['no further income after the end', 500, 60 * 125],
])("counts a stall's income by full minutes: %s", (_, minutes, earned) => {
  const span = { showTime: 0, endTime: 60 * MINUTE };
  expect(rules.earnedSince(125, span, minutes * MINUTE)).toBe(earned);
});

it("calculates how much of a stall's income a winning attacker takes", () => {
  expect(rules.lootAmount(1290, 2000)).toBe(258);
});

it("determines the income at a guild's stall by the rank of the place", () => {
  const rows = [
    { minRank: 1, maxRank: 1, reward: '1_205016_100' },
    { minRank: 2, maxRank: 3, reward: '1_205016_20' },
    { minRank: 4, maxRank: 10, reward: '1_205016_3' },
  ];
  const { guild, free, single } = rules.KFStallType;
  expect([1, 2, 3, 4, 11].map((rank) => rules.placeIncome(rows, guild, rank))).toEqual([100, 20, 20, 3, 0]);
  expect([free, single].map((type) => rules.placeIncome(rows, type, 99))).toEqual([100, 100]);
  expect(rules.placeIncome([], free, 1)).toBe(0);
});

it("selects the six strongest partners who aren't busy", () => {
  const partners = [3, 9, 4, 8, 1, 7, 6, 5].map((power) => ({ talentRefId: 100 + power, power }));
  expect(rules.bestTeam(partners, [109])).toEqual([108, 107, 106, 105, 104, 103]);
  expect(rules.bestTeam(partners.slice(0, 3), [109])).toEqual([104, 103]);
});
