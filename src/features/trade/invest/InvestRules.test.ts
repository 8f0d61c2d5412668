import { afterEach, describe, expect, it, vi } from 'vitest';
import '#world/kit/tables';
import { InvestRefMgr } from './InvestRefMgr';
import {
  carryBounds,
  costPerMinute,
  isBlessingTime,
  maxCarriedMoney,
  minCarriedMoney,
  outputPerMinute,
  resolveBattle,
  splitLoss,
} from './InvestRules';

const refs = InvestRefMgr.it;
const [SMALL, LARGE] = [refs.getPointRef(11)!, refs.getPointRef(17)!];
const quiet = { held: 1, own: 1, weather: 0, blessing: false };
const [SUN, CLOUDS, RAIN] = [1, 2, 4];
/** Cost per minute of a small map point, and the age of a new server in days. */
const [COST, NEW_SERVER] = [1_500_000, 1];

afterEach(() => vi.restoreAllMocks());

describe('cost and output of map points', () => {
  it.each([
    ['no other team in the town', quiet, COST, 10],
    ['two other teams in the town', { ...quiet, held: 3 }, 1_650_000, 10],
    ['six other teams in the town, and rain', { ...quiet, held: 7, weather: RAIN }, 2_250_000, 10],
    ['clouds', { ...quiet, weather: CLOUDS }, 1_350_000, 10],
    ['sun and blessing, whose effects are added', { ...quiet, weather: SUN, blessing: true }, COST, 14],
    [
      'seven teams of one guild, whose effect multiplies the others',
      { held: 7, own: 7, weather: SUN, blessing: true },
      1_875_000,
      15,
    ],
  ])('calculates cost and output of a small map point: %s', (_, town, cost, output) => {
    expect([costPerMinute(SMALL, NEW_SERVER, town), outputPerMinute(SMALL, town)]).toEqual([cost, output]);
  });

  it('rounds cost and output only once, after all effects are applied', () => {
    vi.spyOn(refs, 'getSameTeamSubRef').mockReturnValue({ count: '1#9', effect: 1000 });
    vi.spyOn(refs, 'getSameTeamAddRef').mockReturnValue({ count: '1#9', effect: 500 });
    vi.spyOn(refs, 'getWeatherRef').mockReturnValue({
      ...refs.getWeatherRefs()[0]!,
      costEffect: -2000,
      addEffect: 1000,
    });
    const row = { ...SMALL, cost: 100, output: '1_212101_50' };
    const town = { held: 2, own: 1, weather: 1, blessing: true };
    expect([costPerMinute(row, NEW_SERVER, town), outputPerMinute(row, town)]).toEqual([88, 68]);
    expect(costPerMinute(row, NEW_SERVER, { ...town, held: 0 })).toBe(80);
  });

  it('limits the money that a team can carry to a map point', () => {
    expect([
      minCarriedMoney(SMALL, NEW_SERVER),
      minCarriedMoney(LARGE, NEW_SERVER),
      minCarriedMoney(SMALL, 46),
    ]).toEqual([30 * COST, 120 * COST, 60 * COST]);
    expect([0, 300, 301, 9999].map((level) => maxCarriedMoney(level, NEW_SERVER) / COST)).toEqual([600, 600, 660, 750]);
    expect(carryBounds(SMALL, 0, NEW_SERVER, 40 * COST)).toEqual([0, 560 * COST]);
  });
});

it('activates the blessing (a bonus for guilds) in two periods a day', () => {
  expect([719, 720, 779, 780, 1200, 1260].map(isBlessingTime)).toEqual([false, true, true, false, true, false]);
});

describe('battles', () => {
  it.each([
    ['the stronger side wins, and loses some money', 3000, 60, 2000, 60, { win: true, atkLeft: 40, defLeft: 30 }],
    ['more money makes up for less strength', 1000, 90, 2000, 30, { win: true, atkLeft: 60, defLeft: 15 }],
    ['the holder wins a tie', 1000, 60, 2000, 30, { win: false, atkLeft: 30, defLeft: 15 }],
    [
      'the attacker loses no money against a team without strength',
      1000,
      60,
      0,
      30,
      { win: true, atkLeft: 60, defLeft: 15 },
    ],
  ])('calculates the result of a battle: %s', (_, attack, coin, defence, held, result) => {
    expect(resolveBattle({ operate: attack, coin }, { operate: defence, coin: held })).toEqual(result);
  });

  it.each([
    [[1, 1, 1], 10, [4, 4, 2]],
    [[1, 1, 1], 1, [1, 1, -1]],
    [[5, 3, 2], 100, [50, 30, 20]],
    [[0, 0, 0], 30, [10, 10, 10]],
    [[7], 13, [13]],
    [[], 13, []],
  ])("splits a team's loss by strength: strengths %j, total loss %i, losses %j", (strengths, total, shares) => {
    expect(splitLoss(strengths, total)).toEqual(shares);
  });
});

describe('design table lookups', () => {
  it('returns no price for a purchase of attacks beyond the daily limit', () => {
    expect(refs.getSameTeamSubRef(0)).toBe(refs.getSameTeamSubRef(1));
    expect([1, 4].map((nth) => refs.getAtkBuyCountRef(nth)?.cost)).toEqual(['1_100002_30', undefined]);
    expect([refs.getGuildPointMaxLevel(1), refs.getGuildPointMaxLevel(99)]).toEqual([5, 0]);
  });

  it('finds the cost effect for every server age and number of occupied map points', () => {
    const days = [1, 45, 46, 90, 91, 99_999].map((day) => refs.getCoinRef(day));
    const held = [1, 2, 3, 4, 5, 6, 7].flatMap((n) => [refs.getSameTeamSubRef(n), refs.getSameTeamAddRef(n)]);
    expect([...days, ...held]).not.toContain(undefined);
  });
});
