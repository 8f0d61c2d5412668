import { table } from '#data/ref/table';

/** Suits that are sold piece by piece, in two collections. Complete suits unlock further suits of their collection. */
export const dreamRef = table('DreamRef', 'suitId', {
  suitId: 'int>ClothingSuitRef',
  /** Collection that the suit belongs to, as a value of `DreamTypeEnum`. */
  type: 'int',
  sort: 'int',
  /** Number of suits of the same collection that the player must own to unlock this suit. */
  suitIdNum: 'int',
  /** Pieces of the suit, as ids of goods in the collection's shop: "22101#22102". */
  shopItems: 'str',
});
