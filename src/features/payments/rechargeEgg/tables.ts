import { table } from '#data/ref/table';

/** The eggs that can lie in a nest. */
export const rechargeEggRef = table('rechargeEggRef', 'refId', {
  refId: 'int',
  /** In ten-thousandths of what is paid. */
  rate: 'int',
  /** What its rate is written on. */
  word: 'text',
  icon: 'text',
});

/** What each new nest costs, in turn; the first ones cost nothing. */
export const rechargeEggCostRef = table('rechargeEggCostRef', 'refId', { refId: 'int', cost: 'reward' });
