import { expect, it } from 'vitest';
import { compareOffersFor, countPayments, findComicStep, findMissingMeans, rewardForQuality } from './InvestmentRules';

const STEPS = [2, 1, 3].map((clickCount, i) => ({ name: i + 1, clickCount, firstClickCount: 1 }));

it.each([
  [false, 6, [1, 1, 1, 2, 3, 3, 3, undefined]],
  [true, 3, [1, 1, 2, 3, undefined, undefined, undefined, undefined]],
])('finds the comic panel for each payment (first project of the player: %s)', (isFirst, payments, names) => {
  expect(countPayments(STEPS, isFirst)).toBe(payments);
  expect(names.map((_, payment) => findComicStep(STEPS, payment, isFirst)?.name)).toEqual(names);
});

it("reads the reward for a project's quality from a reward text", () => {
  expect([1, 2, 3].map((order) => rewardForQuality('1_100005_10#1_100005_20,1_200068_1', order))).toEqual([
    '1_100005_10',
    '1_100005_20,1_200068_1',
    '',
  ]);
});

const MEANS = { counts: 1, waiting: 9, capacity: 10, money: 100, cost: 100, cards: 0 };
const [asksForCards, takesAny] = [
  { autoRefresh: true, autoNotFit: false },
  { autoRefresh: true, autoNotFit: true },
];

it.each([
  [{}, takesAny, undefined],
  [{}, asksForCards, 'cards'],
  [{ cards: 1 }, asksForCards, undefined],
  [{ money: 99 }, asksForCards, 'money'],
  [{ waiting: 10, money: 0 }, takesAny, 'capacity'],
  [{ counts: 0, waiting: 10 }, takesAny, 'counts'],
])('finds the missing resource for automatic investment, given %o and %o: %s', (means, wishes, lack) => {
  expect(findMissingMeans({ ...MEANS, ...means }, wishes)).toBe(lack);
});

it('sorts offers for joint market listings by quality and relation to the player', () => {
  const partner = (name: string, investmentOrder: number, friend: boolean, guildId: number, more = {}) => ({
    name,
    friend,
    guildId,
    robotRefId: 0,
    invitedTime: 5,
    baseInfo: { investmentOrder },
    ...more,
  });
  const partners = [
    partner('late', 3, false, 0),
    partner('early', 3, false, 0, { invitedTime: 1 }),
    partner('robot', 3, false, 0, { robotRefId: 7, invitedTime: 0 }),
    partner('mate', 3, false, 2),
    partner('friend', 3, true, 0, { robotRefId: 7 }),
    partner('rare', 4, false, 0),
  ];
  const names = (guild: number): string[] => [...partners].sort(compareOffersFor(guild)).map(({ name }) => name);
  expect(names(2)).toEqual(['rare', 'friend', 'mate', 'early', 'late', 'robot']);
  // The player has no guild (0), so other players without a guild must not count as guild members.
  expect(names(0)).toEqual(['rare', 'friend', 'early', 'late', 'mate', 'robot']);
});
