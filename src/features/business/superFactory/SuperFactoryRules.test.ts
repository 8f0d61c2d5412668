import { expect, it } from 'vitest';
import { earlyProductionOutput, findRaidTier, outputAfterRaids, padTeam, topTeamPower } from './SuperFactoryRules';

it.each([
  [10_000, 2, 9000],
  [10, 1, 9],
  [30, 0, 30],
  [30, 25, 0],
])("calculates a production's output after raids: %i goods, %i raids, %i left", (resources, raids, left) => {
  expect(outputAfterRaids(resources, raids, 500)).toBe(left);
});

it('computes the output of a production that is ended early', () => {
  const kiln = { resources: 100, time: 60 };
  expect([0, 30, 90].map((elapsed) => earlyProductionOutput(kiln, 2, elapsed))).toEqual([0, 45, 90]);
});

it("picks the harder raid tier if the target's power is on the border of two tiers", () => {
  const tiers = ['0_6000', '6000_9000', '9000_99999'].map((powerRange, i) => ({ powerRange, refId: i + 1 }));
  const found = [5999, 6000, 9000, Number.POSITIVE_INFINITY, Number.NaN].map(
    (ratio) => findRaidTier(tiers, ratio)?.refId,
  );
  expect(found).toEqual([1, 2, 3, 1, 1]);
  expect(topTeamPower([1, 9, 2, 8, 3, 7])).toBe(29);
});

it('fills the free positions of a team with zeros, after the partners', () => {
  expect(padTeam([103, 107])).toEqual([107, 103, 0, 0, 0]);
  expect(padTeam([101, 102, 103, 104, 105, 106])).toEqual([105, 104, 103, 102, 101]);
});
