import { expect, it } from 'vitest';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { isFeatureOpen } from './levels';

const game = setUpPlayer();

it('unlocks a game feature at its player level or its VIP level', () => {
  const { player } = game;
  // Skipping the cards of a deal requires player level 12 or VIP level 2.
  const isOpenAt = (level: number, vipLevel: number): boolean => {
    Object.assign(player.record, { level, vipLevel });
    return isFeatureOpen(player, eOpenRefId.bargainSkip);
  };
  expect([isOpenAt(11, 1), isOpenAt(12, 0), isOpenAt(1, 2)]).toEqual([false, true, true]);
});
