import { beforeEach, expect, it, vi } from 'vitest';
import { Clock, DAY, HOUR } from '../../Clock';
import { createSeededRandom } from '../chance';
import type { Round } from './parts';
import { type FreeDraws, type Guarantee, type LotteryPrize, PrizePool } from './prizePool';

const prize = (refId: number, more: Partial<LotteryPrize> = {}): LotteryPrize => ({ refId, reward: '', ...more });
const pay = vi.fn();

/** Creates a lottery whose round begins now. `pool` returns the prize pool, `wait` moves the clock forward. */
function game(rows: readonly LotteryPrize[], free?: FreeDraws, sure: readonly Guarantee<LotteryPrize>[] = []) {
  let now = 0;
  const clock = new Clock(() => now);
  const memory = { came: {}, missed: {}, draws: {}, free: {} };
  const pool = (): PrizePool<LotteryPrize> => {
    const round = {
      startTime: 0,
      day: clock.dayOf() - clock.dayOf(0) + 1,
      isOngoing: true,
      player: { world: { clock } },
    };
    return new PrizePool(round as unknown as Round, memory, { rows: () => rows, ...(free && { free }) }, rows, sure);
  };
  return { pool, wait: (ms: number) => void (now += ms) };
}
const ids = (won: readonly LotteryPrize[]): number[] => won.map(({ refId }) => refId);

beforeEach(() => {
  pay.mockClear();
  vi.spyOn(Math, 'random').mockImplementation(createSeededRandom('chances'));
});

it('opens the next set of prizes when the current set is empty', () => {
  const rows = [1, 2, 3, 4, 5, 6].map((id) => prize(id, { most: 1, set: id > 4 ? 2 : 1 }));
  const pool = game(rows).pool();
  expect(pool.set).toBe(1);
  const won = ids(pool.draw(5, pay));
  expect(won.slice(0, 4).sort()).toEqual([1, 2, 3, 4]);
  expect([pool.set, pool.total, pool.open.length]).toEqual([2, 5, 1]);
  expect(() => pool.draw(2, pay)).toThrow();
  expect(pay).toHaveBeenCalledTimes(1);
  pool.draw(1, pay);
  expect([pool.open, pool.set]).toEqual([[], 0]);
  expect(() => pool.draw(1, pay)).toThrow();
});

it('counts the draws for each prize guarantee separately', () => {
  const sure = [
    { refId: 1, is: ({ refId }: LotteryPrize) => refId === 3, within: 30 },
    { refId: 2, is: ({ refId }: LotteryPrize) => refId >= 2, within: 10 },
  ];
  const rows = [prize(1, { weight: 1000 }), prize(2, { weight: 1 }), prize(3, { weight: 1 })];
  const pool = game(rows, undefined, sure).pool();
  const won = ids(pool.draw(1000, pay));
  const gaps = (is: (id: number) => boolean): number[] =>
    won.flatMap((id, i) => (is(id) ? i : [])).map((at, i, all) => at - (all[i - 1] ?? -1));
  expect(Math.max(...gaps((id) => id === 3))).toBe(30);
  expect(Math.max(...gaps((id) => id >= 2))).toBe(10);
  const since = won.length - won.lastIndexOf(3) - 1;
  expect(pool.promises[0]).toEqual({ refId: 1, left: 30 - since });
});

it('renews free lottery draws each day or after an interval', () => {
  const daily = game([prize(1)], { aDay: 2 });
  expect([1, 2, 3].map(() => daily.pool().useFree())).toEqual([true, true, false]);
  daily.wait(DAY);
  expect([daily.pool().calls(), daily.pool().freeToday]).toEqual([true, 0]);

  const often = game([prize(1)], { every: 8 * HOUR });
  expect([often.pool().useFree(), often.pool().useFree(), often.pool().freeAt]).toEqual([true, false, 8 * HOUR]);
  often.wait(8 * HOUR);
  expect(often.pool().isFree).toBe(true);
  expect([game([prize(1)]).pool().freeAt, game([prize(1)]).pool().isFree]).toEqual([0, false]);
});
