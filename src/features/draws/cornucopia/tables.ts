import { table } from '#data/ref/table';

/** What fills the pot: what she charges, or what she spends. */
export enum PotType {
  charged = 1,
  spent = 2,
}

/** The pot of an activity; only its first row counts. */
export const treasurePotConfigRef = table('treasurePotConfigRef', 'refId', {
  refId: 'int',
  /** Who pays for it may empty the pot. */
  productId: 'int',
  /** What it holds before that. */
  notActiveLimit: 'int',
  /** By `PotType`. */
  type: 'int',
  /** So many diamonds spent save one. */
  ratio: 'int',
});
