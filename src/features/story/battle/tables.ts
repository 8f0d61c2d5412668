import { table } from '#data/ref/table';

/** Phrases that partners say in battles, by the partner's country and quality. */
export const fightWordRef = table('FightWordRef', 'refId', {
  refId: 'int',
  word: 'text',
  country: 'ints',
  order: 'ints',
});
