import { table } from '#data/ref/table';

/** What is shouted in battles, by where the speaker comes from and how rare she is. */
export const fightWordRef = table('FightWordRef', 'refId', {
  refId: 'int',
  word: 'text',
  country: 'ints',
  order: 'ints',
});
