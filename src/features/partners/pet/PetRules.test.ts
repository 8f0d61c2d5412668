/*
 * Checks the calculations in `PetRules` with two kinds of pets, mostly against fixed numbers.
 * Those numbers follow from the table rows, so changed pet data can break these tests although the
 * code is the same.
 */
import { expect, it } from 'vitest';
import '#world/kit/tables';
import { eAttributeType } from '#framework/enums/talents';
import type { Pet } from './PetRules';
import * as rules from './PetRules';

const [CAT, PARROT] = [212073, 212075];
const STONE = 200116;
const { operate, minAtk, maxAtk, minHp, maxHp, crit } = eAttributeType;

/**
 * The parts serve different rules: `attrs` feeds power and limits, while `cost` alone decides the
 * refund.
 */
const soul = (level: number, attrs: readonly (readonly [number, number])[], stones: number): Pet['injectionInfo'] => ({
  level,
  attrs: attrs.map(([type, value]) => ({ type, value })),
  cost: [{ itemRefId: STONE, count: stones }],
});

it("calculates a pet's power from level, soul and stars", () => {
  expect(rules.power(CAT)).toBe(360);
  // A pet without a level counts as level 0, the same as no pet at all.
  expect(rules.power(CAT, { itemRefId: CAT })).toBe(360);
  const cat: Pet = { itemRefId: CAT, level: 10 };
  expect(rules.power(CAT, cat)).toBeCloseTo(1080);
  // The 320 injected points add 64 power, 0.2 for each point.
  expect(rules.power(CAT, { ...cat, injectionInfo: soul(0, [[operate, 320]], 1) })).toBeCloseTo(1144);
  expect(rules.power(CAT, { ...cat, breakLevel: 5 })).toBeCloseTo(1296);
});

it("calculates the refund for a pet's level, soul and stars", () => {
  // The upper level is excluded: 5 to 6 pays for one step, and 5 to 5 never enters the loop.
  expect([rules.foodForLevels(CAT, 0, 10), rules.foodForLevels(CAT, 5, 6), rules.foodForLevels(CAT, 5, 5)]).toEqual([
    65, 7, 0,
  ]);
  expect(rules.petRefund({ itemRefId: CAT, level: 10, breakLevel: 6, injectionInfo: soul(1, [], 20) })).toEqual([
    { id: STONE, count: 20 },
    { id: CAT, count: 7 },
    { id: rules.PET_FOOD, count: 65 },
  ]);
});

// Idle means that a reset would refund nothing, so the last case fails because of its one stone,
// not its attribute.
it.each<[string, Pet, boolean]>([
  ['new pet', {}, true],
  ['pet of a partner', { talentRefId: 101 }, false],
  ['pet with a higher level', { level: 1 }, false],
  ['pet with a star', { breakLevel: 1 }, false],
  ['pet with an injected attribute', { injectionInfo: soul(0, [[operate, 320]], 1) }, false],
])('allows selling a pet only without partner and upgrades: %s', (_, pet, isIdle) => {
  expect(rules.isIdle({ itemRefId: CAT, ...pet })).toBe(isIdle);
});

it("limits by soul level how much soul stones can raise a pet's attributes", () => {
  // These amounts fill the parrot's limits at soul level 0. Level 1 raises them, so all four types
  // open up again.
  const full = [operate, minAtk, maxAtk, minHp, maxHp, crit].map((type, i) => [type, [2000, 25, 25, 250, 250, 50][i]!]);
  const parrot = (level: number): Pet => ({ itemRefId: PARROT, injectionInfo: soul(level, full as never, 20) });
  expect(rules.injectableAttributes({ itemRefId: PARROT })).toEqual([operate, minAtk, minHp, crit]);
  expect([0, 1].map((level) => rules.injectableAttributes(parrot(level)).length)).toEqual([0, 4]);
  expect([rules.maxPetLevel(CAT), rules.maxSoulLevel(CAT), rules.maxPetStars(CAT)]).toEqual([30, 5, 10]);
});

it("displays the same value for a pet's minimum and maximum attack", () => {
  // Only the minimum is injected, yet the displayed maximum must rise by the same 25.
  const cat: Pet = { itemRefId: CAT, injectionInfo: soul(0, [[minAtk, 25]], 1) };
  const told = rules.shownAttributes(CAT, cat);
  expect(told.get(maxAtk)).toBe(rules.attributes(CAT).get(minAtk)! + 25);
});
