import { table } from '#data/ref/table';

/** Packs that each player can buy at most `maxCount` times. */
export const limitBenefitsRef = table('limitBenefitsRef', 'refId', {
  refId: 'int',
  type: 'int',
  name: 'text',
  reward: 'reward',
  /** Product id, if the pack is sold for real money; otherwise 0. */
  productId: 'int',
  /** Price in items. A pack without `cost` and `productId` is free. */
  cost: 'reward',
  maxCount: 'int',
  /** Ids of the packs that must be sold out first, joined by "#". */
  preRefs: 'str',
  /** Discounted price in tenths of the original price, shown on a label: 8 = 80%. 0 hides the label. */
  discount: 'num',
  discounTlabel: 'int',
});

/** Tabs of the view, in display order. A pack's `type` is the `refId` of its tab. */
export const limitBenefitsTypeRef = table('limitBenefitsTypeRef', 'refId', { refId: 'int', name: 'text' });

/** Help text of the view that sells packs with a purchase limit. */
export const limitBenefitsConfigRef = table('limitBenefitsConfigRef', [], { desc: 'text' });
