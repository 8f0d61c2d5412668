import { table } from '#data/ref/table';

export const limitBenefitsRef = table('limitBenefitsRef', 'refId', {
  refId: 'int',
  type: 'int',
  name: 'text',
  reward: 'reward',
  /** Sold for real money; 0 for none. */
  productId: 'int',
  /** Without a product and a cost, it is free. */
  cost: 'reward',
  maxCount: 'int',
  /** Packs that must be sold out before, joined by "#". */
  preRefs: 'str',
  /** So many tenths of the price are left; 0 for the full price. */
  discount: 'num',
  discounTlabel: 'int',
});

/** The tabs, in order. */
export const limitBenefitsTypeRef = table('limitBenefitsTypeRef', 'refId', { refId: 'int', name: 'text' });

export const limitBenefitsConfigRef = table('limitBenefitsConfigRef', [], { desc: 'text' });
