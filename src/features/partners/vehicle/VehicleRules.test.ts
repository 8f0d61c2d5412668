/*
 * Checks the vehicle rules against fixed numbers for power, partner bonuses, prices, refunds, echo
 * stages, level limits and production plans. The tests pass small vehicle records to the rule
 * functions, which look up the matching design rows in tables shared by the whole file. The last
 * test is the only one that replaces such a table, so it puts the previous rows back when it is
 * done.
 */
import { expect, it } from 'vitest';
import '#world/kit/tables';
import { pack } from '#data/ref/packedTable';
import { RefLoader } from '#data/ref/RefLoader';
import { CmdVehicleRefinementAttrType } from '#protocol/net';
import { vehicleInscriptionLevelRef } from './tables';
import type { Vehicle } from './VehicleRules';
import * as rules from './VehicleRules';

/**
 * The recipes tested below use two vehicles for each new one: two `BARROW` for a `CART`, two
 * `CART` for a `CHAIR`, two `CARRIAGE` for a `MULE`.
 */
const [BARROW, CART, CHAIR, CARRIAGE, MULE, BARGE] = [212011, 212012, 212013, 212021, 212022, 212043];
const [IRON, PART, DIAMONDS, INSCRIPTION] = [200009, 200010, 100002, 200158];
const { OPE, ATK, HP } = CmdVehicleRefinementAttrType;
/**
 * Creates the inscriptions of a `BARGE`. `steps` says how often the inscription on each of its four parts was upgraded.
 */
const carved = (...steps: readonly number[]): Vehicle['inscriptions'] =>
  steps.map((step, part) => ({ partId: part + 1, refId: 40_000 + 100 * (part + 1) + 1 + step }));

it("computes a vehicle's power from its level, refits, inscriptions and echo", () => {
  const at60: Vehicle = { itemRefId: CARRIAGE, level: 60 };
  expect([rules.power(CARRIAGE), rules.power(CARRIAGE, at60)]).toEqual([180, 1260]);
  const refit = [
    { attr: OPE, value: 50 },
    { attr: ATK, value: 100 },
    { attr: HP, value: 10 },
  ];
  // The power without refits is 1260: 1120 from business, 70 from attack and 70 from health. The refits raise these by
  // 50, 100 and 10 %.
  expect(rules.power(CARRIAGE, { ...at60, refinementVO: refit })).toBe(1680 + 140 + 77);
  // Counts only the gain, without the base power: 100 % of 70 from attack plus 10 % of 70 from
  // health.
  expect(rules.refitPower(100, 10, CARRIAGE, 60)).toBe(77);
  const barge: Vehicle = { itemRefId: BARGE, level: 0, inscriptions: carved(0, 0, 0, 0) };
  const plain = rules.power(BARGE);
  expect([plain, rules.power(BARGE, barge)]).toEqual([360, 378]);
  // Each upgrade of an inscription adds power: 10 on the first and second part, 30 on the third. The echo, a bonus in
  // percent, doesn't raise these amounts.
  expect(rules.power(BARGE, { ...barge, inscriptions: carved(2, 1, 1, 0) })).toBe(378 + 20 + 10 + 30);
});

it("doesn't add a vehicle's echo bonus to the partner's attributes", () => {
  const carriage = { itemRefId: CARRIAGE, level: 60, refinementVO: [{ attr: ATK, value: 25 }] };
  // The order is business, minimum and maximum attack, minimum and maximum health, crit, defence.
  // The 25 % refit applies to the two attack values only.
  expect(rules.vehicleBonuses(carriage).map(([, value]) => value)).toEqual([5600, 70, 105, 560, 840, 0, 0]);
  const barge = { itemRefId: BARGE, level: 0, inscriptions: carved(1, 1, 1, 1) };
  expect(rules.vehicleBonuses(barge).map(([, value]) => value)).toEqual([1600, 26, 34, 260, 340, 30, 30]);
});

it.each([
  [0, 60, 390],
  [5, 6, 2],
  [5, 5, 0],
  [58, 100, 24],
])('computes the price of upgrading a vehicle from level %i to %i: %i iron', (from, to, iron) => {
  // A price of nothing is an empty list, not an item with count 0. The row of a level holds the
  // price of leaving it, so 5 to 6 reads row 5 alone.
  expect(rules.levelsCost(CARRIAGE, from, to)).toEqual(iron ? [{ id: IRON, count: iron }] : []);
});

it('refunds the materials for levels and inscriptions when a vehicle is reset', () => {
  // The row of an inscription's current level prices the next upgrade, which hasn't been paid yet,
  // so first levels refund nothing.
  expect(rules.refund({ itemRefId: BARGE, level: 0, inscriptions: carved(0, 0, 0, 0) })).toEqual([]);
  // Materials for inscriptions: part 1 was upgraded six times (5 × 5 + 10), and part 2 once (5).
  expect(rules.refund({ itemRefId: BARGE, level: 3, inscriptions: carved(6, 1, 0, 0) })).toEqual([
    { id: IRON, count: 3 },
    { id: INSCRIPTION, count: 40 },
  ]);
});

// At echo level 0, the stage with order 1 already counts as active, so a later one must be ready.
// Having no inscriptions must not pass as "0 of 0 are high enough".
it.each([
  ['no inscriptions', [], 0, false],
  ['one inscription is too low', [5, 5, 5, 4], 0, false],
  ['all inscriptions are high enough', [5, 6, 9, 5], 0, true],
  ['stage is already active', [5, 6, 9, 5], 1, false],
  ['last stage with the highest inscriptions', [10, 10, 10, 10], 1, true],
])("decides whether a vehicle's echo stage can be activated: %s", (_, steps, level, can) => {
  const vehicle = { itemRefId: BARGE, inscriptions: carved(...steps), inscriptionEffectLevel: level };
  expect(rules.canActivateEcho(vehicle)).toBe(can);
});

it('adds diamonds to the price of a refit for each locked attribute group', () => {
  const lock = (count: number) => [OPE, ATK, HP].map((attr, i) => ({ attr, value: 1, lock: i < count }));
  const costs = [0, 1, 2].map((count) => rules.refitCost({ itemRefId: CARRIAGE, refinementVO: lock(count) }));
  const part = { id: PART, count: 1 };
  // Each number of locks selects a complete price: 30 diamonds is the total for two locks, not an
  // addition to the 10 for one.
  expect(costs).toEqual([[part], [part, { id: DIAMONDS, count: 10 }], [part, { id: DIAMONDS, count: 30 }]]);
  expect([BARROW, CARRIAGE].map(rules.canRefit)).toEqual([false, true]);
});

it('limits vehicle levels by player level, and production by vehicles and money', () => {
  expect([10, 18].map((level) => rules.levelCap(CARRIAGE, level))).toEqual([50, 60]);
  const idle = (id: number): number => (id === BARROW ? 7 : 0);
  // Seven idle vehicles are enough for three, but 40 million pays for only two at 18 million each.
  expect([0, 40_000_000, 1e9].map((money) => rules.maxBuildCount(CART, idle, money))).toEqual([0, 2, 3]);
  expect(rules.maxBuildCount(BARROW, idle, 1e9)).toBe(0);
});

// Columns after the name: types to build, idle vehicles, expected `built`, expected `spent`, and
// the money in units of 18 million. In the third case, four idle `CART` and one new one allow two
// `CHAIR`. These take the four idle ones, so the new one remains in `built`.
it.each<[string, number[], Record<number, number>, Record<number, number>, Record<number, number>, number]>([
  ['a single type', [CART], { [BARROW]: 5 }, { [CART]: 2 }, { [BARROW]: 4 }, 2],
  ['new vehicles used up', [CART, CHAIR], { [BARROW]: 4 }, { [CART]: 0, [CHAIR]: 1 }, { [BARROW]: 4, [CART]: 0 }, 4],
  [
    'existing vehicles are used up before new ones',
    [CART, CHAIR],
    { [BARROW]: 2, [CART]: 4 },
    { [CART]: 1, [CHAIR]: 2 },
    { [BARROW]: 2, [CART]: 4 },
    5,
  ],
  ['each vehicle is used up only once', [CHAIR, CARRIAGE], { [CART]: 3 }, { [CHAIR]: 1 }, { [CART]: 2 }, 2],
  ["types that can't be built are skipped", [BARROW, MULE], { [CARRIAGE]: 2 }, { [MULE]: 1 }, { [CARRIAGE]: 2 }, 4],
])('plans which vehicles to build: %s', (_, targets, owned, built, spent, work) => {
  const plan = rules.planProduction(targets, (id) => owned[id] ?? 0);
  // Entries with the value 0 matter here: they show that a type was built and then used up, or
  // needed without taking idle ones.
  expect([Object.fromEntries(plan.built), Object.fromEntries(plan.spent)]).toEqual([built, spent]);
  expect(plan.money).toBe(work * 18_000_000);
});

it("adds up the bonuses of all inscription levels, even if their ids aren't sorted", () => {
  const ours = [...RefLoader.it.rows(vehicleInscriptionLevelRef)];
  const { name, columns } = vehicleInscriptionLevelRef;
  const bring = (steps: readonly object[]): void => RefLoader.it.put({ [name]: pack(Object.keys(columns), steps) });
  const step = (refId: number, nextId: number, attack: number) => ({ refId, nextId, effect: [[2, attack, 0]] });
  // The chain follows `nextId`, so it runs 3, 1, 2, and the sum for row 2 is 10 + 20 + 40 = 70.
  // Adding up rows by ascending id would miss row 3.
  bring([step(3, 1, 10), step(1, 2, 20), step(2, 0, 40)]);
  const last = RefLoader.it.rows(vehicleInscriptionLevelRef).get(2)!;
  expect(rules.inscriptionEffectsTo(last)).toEqual([[2, 70, 0]]);
  // The loader is shared, so without this step later lookups would find only the three made-up
  // rows.
  bring(ours);
});
