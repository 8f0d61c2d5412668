import { table } from '#data/ref/table';

/** Action that fills the treasure pot: a payment (`charged`), or spending diamonds (`spent`). */
export enum PotType {
  charged = 1,
  spent = 2,
}

/** Settings of the treasure pot. Only the first row is used. */
export const treasurePotConfigRef = table('treasurePotConfigRef', 'refId', {
  refId: 'int',
  /** Id of the product that the player must buy to take the diamonds out of the treasure pot. */
  productId: 'int',
  /** Maximum number of diamonds in the treasure pot until the player has bought the right to take them out. */
  notActiveLimit: 'int',
  /** Action that fills the pot (a `PotType`). */
  type: 'int',
  /** Number of diamonds that the player must spend for each diamond in the pot. */
  ratio: 'int',
});
