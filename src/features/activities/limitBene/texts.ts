/** Packs in tabs, some of which open others. */
export const limitBene = {
  /** The packs before it still have to be sold out. */
  x5: '先买完前一份礼包，才能买这一份',
  soonOnSale: '待解锁',
} as const;
