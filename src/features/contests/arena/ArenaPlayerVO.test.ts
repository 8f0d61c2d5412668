/*
 * Checks what `ArenaPlayerVO` derives from a server record, namely seat and unclaimed coins, and
 * how the two flags of a challenge select its report type.
 */
import { expect, it } from 'vitest';
import '#world/kit/tables';
import { ArenaChallengeHistoryVO, ArenaPlayerVO } from './ArenaPlayerVO';
import { UNRANKED } from './ArenaRules';
import { challengeOutcome, eArenaType } from './reports';

it('keeps the last gallery and seat number if the new rank belongs to no gallery', () => {
  // Rank 0 in a record means no rank: it becomes `UNRANKED` and sets no seat.
  const player = new ArenaPlayerVO().setArenaPlayerVO({ playerId: 5, currRank: 0 });
  expect([player.currRank, player.floor, player.ref, player.autoRewardsCount]).toEqual([
    UNRANKED,
    undefined,
    undefined,
    0,
  ]);
  player.currRank = 12;
  // Rank 12 has set seat 2 in gallery 3. Rank 301 has no seat, so only the rank itself changes.
  player.currRank = 301;
  expect([player.currRank, player.floor, player.ref?.refId]).toEqual([301, 2, 3]);
});

it('sums up the unclaimed arena coins, even beyond 32 bits', () => {
  // Counts may be bigint or number, and must be converted before they can be added.
  const autoRewards = [
    { itemRefId: 100027, count: 5_000_000_000n },
    { itemRefId: 100027, count: 7 },
  ];
  expect(new ArenaPlayerVO().setArenaPlayerVO({ autoRewards }).autoRewardsCount).toBe(5_000_000_007);
});

it.each([
  [true, true, eArenaType.attackVictory],
  [false, true, eArenaType.attackFail],
  [true, false, eArenaType.defenseVictory],
  [false, false, eArenaType.defenseFail],
])('finds the outcome of an arena challenge (won: %s, started by the player: %s)', (isVictory, isHost, kind) => {
  expect(challengeOutcome(new ArenaChallengeHistoryVO({ isVictory, isHost }))).toBe(kind);
});
