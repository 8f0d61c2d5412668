/** Texts for packs with a purchase limit. */
export const limitBeneTexts = {
  /** Shown for a pack that unlocks when the previous ones are sold out. */
  x5: '先买完前一份礼包，才能买这一份',
  soonOnSale: '待解锁',
} as const;
