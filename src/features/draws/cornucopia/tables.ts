import { table } from '#data/ref/table';

/** Event that fills the pot: the player charges money or spends diamonds. */
export enum PotType {
  charged = 1,
  spent = 2,
}

/** Settings of the treasure pot. Only the first row is used. */
export const treasurePotConfigRef = table('treasurePotConfigRef', 'refId', {
  refId: 'int',
  /** Product that allows the player to take the diamonds out. */
  productId: 'int',
  /** Maximum number of diamonds in the pot until the player has paid. */
  notActiveLimit: 'int',
  /** A `PotType`. */
  type: 'int',
  /** Number of diamonds to spend for each saved one. */
  ratio: 'int',
});
