import { beforeAll, describe, expect, it, vi } from 'vitest';
import { getAwayRef } from '#data/ref/tables/tables';
import { totalIncome } from '#features/business/building/world/buildings';
import { rankStageRef } from '#features/contests/rankContest/tables';
import { rankContests } from '#features/contests/rankContest/world/contests';
import { mainTaskRef } from '#features/town/task/tables';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Clock, DAY, HOUR } from './Clock';
import { createSeededRandom } from './kit/chance';
import { DIAMONDS, items, MONEY, ownedCount } from './kit/goods';
import { loadRows } from './kit/tables';
import type { TaskProgress } from './kit/tasks';
import { Newcomer } from './testing/Newcomer';
import { RegularPlayer } from './testing/RegularPlayer';
import { createWorld } from './world';

const MINUTE = 60;
const TEN_MINUTES = 10 * MINUTE;
const NOON = Date.UTC(2026, 5, 1, 4);

describe('game pace in the first two hours', () => {
  let newcomer: Newcomer;
  /** Times of the rewards between `from` and `to`. All times are in seconds since the start of the simulation. */
  const rewards = (to: number, from = 0) => newcomer.rewards.filter((time) => from < time && time <= to);

  beforeAll(async () => {
    const world = await createWorld({ clock: new Clock(() => NOON) });
    newcomer = new Newcomer(world);
    await newcomer.playUntil(120 * MINUTE);
    return () => world.close();
  });

  it('gives a reward every 20 seconds on average in the first 90 minutes', () => {
    const first = rewards(TEN_MINUTES);
    const waits = first.map((time, i) => time - (first[i - 1] ?? 0));
    expect(Math.max(...waits)).toBeLessThan(60);
    for (const minutes of [10, 30, 60, 90]) {
      expect((minutes * MINUTE) / rewards(minutes * MINUTE).length).toBeLessThan(20);
    }
  });

  it('keeps giving rewards after the first 90 minutes', () => {
    expect(rewards(120 * MINUTE, 90 * MINUTE).length).toBeGreaterThan(15);
  });

  it('shows no main task that needs a locked game feature', async () => {
    expect(await newcomer.mainTask()).toBeDefined();
    expect([...newcomer.tooEarly]).toEqual([]);
  });
});

describe('game pace in the first month', () => {
  /** Hours of the day at which the simulated player logs in. */
  const VISITS = [8, 12.5, 18, 21.5];
  const LAST_DAY = 30;
  /** Day on which the player should reach each level. The first number is for `FIRST_LEVEL`. */
  const PLAN = [2, 3, 4, 5, 7, 9, 10, 12, 13, 15, 16, 17, 19, 20, 22, 23, 25, 26, 28];
  const FIRST_LEVEL = 12;
  const A_WEEK = 7;
  /** Timeout in milliseconds. The simulation takes about 20 seconds, but much longer on a busy machine. */
  const PATIENCE = 300_000;
  const [BRICKS, IRON, THREAD, ROSES] = [200002, 200009, 200067, 200127];

  /** The first main task that introduces each game feature, by the feature's id. */
  const guides = new Map(
    [...loadRows(mainTaskRef)]
      .sort((a, b) => b.sort - a.sort)
      .map((row) => [loadRows(getAwayRef).get(row.targetLocation)!.jumpClass, row]),
  );

  let regular: RegularPlayer;
  const visits: number[] = [];
  /** The player's level at the end of each day. */
  const levels: number[] = [];
  /** Number of each item that the player gained in the last week of the simulation, by item id. */
  const gained = new Map<number, number>();
  /** Number of days that each main task stayed hidden although the player had reached its goal, by the task's text. */
  const late = new Map<string, number>();
  /** Contest scores that bring a reward, but that the player didn't reach before the contest ended. */
  const missed: string[] = [];

  beforeAll(async () => {
    const random = vi.spyOn(Math, 'random').mockImplementation(createSeededRandom('month'));
    const clock = new Clock(() => NOON);
    const world = await createWorld({ clock });
    regular = new RegularPlayer(world);
    const { player } = regular;
    await regular.playUntil(60 * MINUTE);
    player.record.offlineTime = clock.now();
    const morning = clock.startOf(clock.dayOf());
    world.events.on('gained', (who, id, count) => {
      if (who === player && clock.now() > morning + (LAST_DAY - A_WEEK) * DAY)
        gained.set(id, (gained.get(id) ?? 0) + count);
    });
    for (let day = 0; day < LAST_DAY; day++) {
      for (const hour of VISITS) {
        const pause = morning + day * DAY + hour * HOUR - clock.now();
        if (pause < 0) continue;
        clock.skip(pause);
        visits.push((await regular.visit()).rewards);
      }
      levels.push(player.record.level);
      const { claimed, due, progress } = player.record.features.tasks as TaskProgress;
      for (const { id, desc, finishCondition } of guides.values())
        if (id !== due && !claimed[id] && (progress[id] ?? 0) >= finishCondition.target)
          late.set(desc, (late.get(desc) ?? 0) + 1);
      for (const { isOngoing, ranking, rows } of rankContests.runs(player))
        if (!isOngoing)
          missed.push(...rows(rankStageRef).flatMap((one) => (one.process > ranking.score ? one.desc : [])));
    }
    return async () => {
      random.mockRestore();
      await world.close();
    };
  }, PATIENCE);

  it('lets the player reach each level within two days of the planned day', () => {
    const reached = PLAN.map((_, i) => levels.findIndex((level) => level >= FIRST_LEVEL + i) + 1);
    const astray = reached.flatMap((day, i) =>
      Math.abs(day - PLAN[i]!) > 2 ? `level ${FIRST_LEVEL + i} on day ${day}` : [],
    );
    expect(astray).toEqual([]);
    const waits = reached.slice(1).map((day, i) => day - reached[i]!);
    expect(Math.max(...waits)).toBeLessThanOrEqual(2);
  });

  it("shows each feature's main task at most two days after the player reaches its goal", () => {
    // With three of eight random seeds, a task came two days late.
    expect([...late].filter(([, evenings]) => evenings > 2)).toEqual([]);
  });

  it('gives the player at least ten rewards in each session', () => {
    expect(visits).toHaveLength(4 * LAST_DAY - 2);
    expect(Math.min(...visits)).toBeGreaterThanOrEqual(10);
  });

  it('lets the player reach all contest scores that bring a reward', () => {
    expect(missed).toEqual([]);
  });

  it('offers enough uses for money and materials to keep them from piling up', () => {
    const { player } = regular;
    // The player may save money for the next shop, but not more than the income of a day.
    expect(ownedCount(player, MONEY) / totalIncome(player)).toBeLessThan(24 * 60);
    const piles = [BRICKS, IRON, THREAD, ROSES].filter((id) => ownedCount(player, id) > (gained.get(id) ?? 0));
    expect(
      piles.map((id) => `${items.get(id)!.name}: ${ownedCount(player, id)}, and ${gained.get(id)} in a week`),
    ).toEqual([]);
  });

  it('gives the player 200 to 400 diamonds a day', () => {
    const aDay = gained.get(DIAMONDS)! / A_WEEK;
    expect(aDay).toBeGreaterThan(200);
    expect(aDay).toBeLessThan(400);
  });

  it('offers something to do in each game feature for at least a week', () => {
    const today = Math.max(...[...regular.known.values()].map(({ last }) => last));
    const finished = [...regular.known].flatMap(([fnId, { opened, last }]) =>
      fnId !== eOpenRefId.sevenDaySign && last < Math.min(today - 1, opened + A_WEEK)
        ? `${eOpenRefId[fnId]} after ${last - opened} days`
        : [],
    );
    expect(finished).toEqual([]);
    expect([...regular.tooEarly]).toEqual([]);
  });
});
