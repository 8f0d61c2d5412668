/*
 * Checks how standings are built from plain player rows: the order of servers, their summed
 * scores, and the choice of a configuration. Small literal lists serve as input, so no game has to
 * run.
 */
import { expect, it } from 'vitest';
import { firstConfig, rankServers } from './KfContestRules';

const person = (serverId: number, playerScore: number, extInfo = '') => ({ serverId, playerScore, extInfo });

it.each([
  [
    'the lower server id wins a tie',
    [7, 3],
    [person(3, 100), person(7, 150), person(3, 50)],
    [
      [3, 150],
      [7, 150],
    ],
  ],
  [
    'servers without players are sorted by id',
    [5, 9, 2, 5],
    [],
    [
      [2, 0],
      [5, 0],
      [9, 0],
    ],
  ],
  ['players of other servers are ignored', [1], [person(11, 9), person(1, 2)], [[1, 2]]],
] as const)('ranks servers by the total score of their players: %s', (_, serverIds, people, expected) => {
  const standings = rankServers(serverIds, people);
  expect(standings.map(({ serverId, value }) => [serverId, value])).toEqual(expected);
  // Tied servers don't share a rank. Servers 3 and 7 both have 150 points and get ranks 1 and 2.
  expect(standings.map(({ rank }) => rank)).toEqual(expected.map((_, index) => index + 1));
});

it("sums the best scores of a server's players", () => {
  // The texts "30" and "12" add up to 42. "{}" doesn't start with a number, so it adds 0 instead
  // of turning the sum into NaN.
  const [own] = rankServers([1], [person(1, 1, '30'), person(1, 1), person(1, 1, '{}'), person(1, 1, '12')]);
  expect(own!.history).toBe(42);
});

it('finds the configuration with the lowest id in an unsorted list', () => {
  const configs = [{ refId: 7 }, { refId: 5 }, { refId: 6 }];
  expect([firstConfig(configs)?.refId, configs.map(({ refId }) => refId)]).toEqual([5, [7, 5, 6]]);
});
