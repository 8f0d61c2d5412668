import { expect, it } from 'vitest';
import * as strength from '#features/partners/talent/StrengthRules';
import { enemyTeam } from './battles';
import { createSeededRandom } from './chance';
import { type Fighter, fight, type Team } from './fight';

const LI = 101;
const team = (...fighters: readonly Partial<Fighter>[]): Team => ({
  player: {},
  fighters: fighters.map((one) => ({ talentRefId: LI, name: '', level: 1, attributes: new Map(), ...one })),
});
const li = (level: number): Team =>
  team({ level, attributes: strength.partnerAttributes({ talentRefId: LI, level }, []) });
const fixed = (attack: number, hp: number, more: readonly (readonly [number, number])[] = []): Partial<Fighter> => ({
  attributes: new Map([[2, attack], [3, attack], [5, hp], ...more]),
});
/** Simulates a battle. `left` lists the steps: "30 0" are hit points after both attacks, "cast 1" is a skill. */
const story = (own: Team, other: Team, random = () => 0) => {
  const { isVictory, reportInfo = [] } = fight(own, other, random);
  const left = reportInfo.map(({ atkInfo = [], effectInfo }) =>
    effectInfo ? `cast ${effectInfo.casterId}` : atkInfo.map(({ defAfterHp }) => Number(defAfterHp)).join(' '),
  );
  return { isVictory, left };
};

it('lets a level 10 partner beat the first rival, and a level 1 partner lose', () => {
  const rounds = (level: number) =>
    Array.from({ length: 50 }, (_, seed) => {
      const { isVictory, reportInfo = [] } = fight(li(level), enemyTeam(103), createSeededRandom(seed));
      const left = Number(reportInfo.at(-1)?.atkInfo?.[1]?.defAfterHp);
      return { isVictory, rounds: reportInfo.length, left };
    });
  for (const one of rounds(1)) expect([one.isVictory, one.rounds === 2 || one.rounds === 3]).toEqual([false, true]);
  for (const one of rounds(10)) {
    expect([one.isVictory, one.rounds === 3 || one.rounds === 4]).toEqual([true, true]);
    expect(one.left).toBeGreaterThanOrEqual(180);
  }
});

it.each([
  ['both defeated at once, one own fighter left', [fixed(10, 30), fixed(10, 60)], [fixed(10, 30)], true, ['0 0']],
  ['no fighter left in both teams', [fixed(10, 30)], [fixed(10, 30)], false, ['0 0']],
  ['next fighter replaces a defeated one', [fixed(10, 100)], [fixed(1, 30), fixed(1, 30)], true, ['0 97', '0 94']],
  ['own team without fighters', [], [fixed(10, 30)], false, []],
  ['critical hit', [fixed(10, 100, [[6, 20_000]])], [fixed(1, 60)], true, ['0 97']],
  ['damage bonus', [fixed(10, 100, [[8, 5000]])], [fixed(1, 45)], true, ['0 97']],
] as const)('calculates the result of a battle: %s', (_, own, other, isVictory, left) => {
  expect(story(team(...own), team(...other))).toEqual({ isVictory, left });
});

it('ends a battle without a victory after 60 rounds', () => {
  const { isVictory, left } = story(team(fixed(1, 1000)), team(fixed(1, 1000)));
  expect([isVictory, left.length]).toEqual([false, 60]);
});

it('casts the skill of a fighter who enters the battle', () => {
  const skill = (target: number, effect: readonly (readonly number[])[]) =>
    ({ skill: { id: 1, level: 1, target, effect } }) as unknown as Partial<Fighter>;
  const own = team(
    {
      ...fixed(10, 30),
      ...skill(1, [
        [2, 0, 10_000],
        [3, 0, 10_000],
      ]),
    },
    { ...fixed(10, 100), ...skill(3, [[5, 0, -20_000]]) },
  );
  expect(story(own, team(fixed(10, 90)))).toEqual({ isVictory: true, left: ['cast 1', '30 0', 'cast 2', '0 70'] });
});
