import { table } from '#data/ref/table';

/** Kinds of eggs that a nest can contain. */
export const rechargeEggRef = table('rechargeEggRef', 'refId', {
  refId: 'int',
  /** Factor for the diamonds of the next payment, in ten-thousandths: 12000 = 1.2 times the diamonds. */
  rate: 'int',
  /** Name of the picture behind the factor. */
  word: 'text',
  icon: 'text',
});

/**
 * Prices for replacing the nest by a new one: first replacement, second replacement, and so on. The first ones are
 * free.
 */
export const rechargeEggCostRef = table('rechargeEggCostRef', 'refId', { refId: 'int', cost: 'reward' });
