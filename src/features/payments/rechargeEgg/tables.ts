import { table } from '#data/ref/table';

/** Kinds of eggs that a nest can contain. */
export const rechargeEggRef = table('rechargeEggRef', 'refId', {
  refId: 'int',
  /** Value of the next payment in ten-thousandths: 12000 = 1.2 times the diamonds. */
  rate: 'int',
  /** Name of the picture on which the rate is shown. */
  word: 'text',
  icon: 'text',
});

/** Prices of new nests, in the order in which the player gets them. The first ones are free. */
export const rechargeEggCostRef = table('rechargeEggCostRef', 'refId', { refId: 'int', cost: 'reward' });
