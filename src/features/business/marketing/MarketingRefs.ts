import { refs } from '#data/ref/refs';
import { marketingActivityOrderRef } from './tables';

export const MarketingActivityOrderRefMgr = refs(marketingActivityOrderRef, {
  id: 'getMarketingActivityOrderRefById',
  all: 'getAllRefs',
});
