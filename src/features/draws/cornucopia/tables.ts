import { table } from '#data/ref/table';

/** The pot of an activity; only its first row counts. */
export const treasurePotConfigRef = table('treasurePotConfigRef', 'refId', {
  refId: 'int',
  /** Who pays for it may empty the pot. */
  productId: 'int',
  /** What it holds before that. */
  notActiveLimit: 'int',
  /** 1: fills with what she charges, 2: with what she spends. */
  type: 'int',
  /** So many diamonds spent save one. */
  ratio: 'int',
});
