import { table } from '#data/ref/table';

/** Eggs that players can draw in the egg activity. Each egg adds bonus diamonds to the player's next payment. */
export const rechargeEggRef = table('rechargeEggRef', 'refId', {
  refId: 'int',
  /** Factor for the diamonds of the next payment, in ten-thousandths: 12000 = 1.2 times the diamonds. */
  rate: 'int',
  /** Picture of the egg's label, on which the factor is written, such as "X1.2". */
  word: 'text',
  icon: 'text',
});

/** Price of each replacement of the nest by a new one, in order. The first replacements are free. */
export const rechargeEggCostRef = table('rechargeEggCostRef', 'refId', { refId: 'int', cost: 'reward' });
