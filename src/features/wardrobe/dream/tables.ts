import { table } from '#data/ref/table';

/** Suits that are sold piece by piece. The player unlocks them by completing other suits of the collection. */
export const dreamRef = table('DreamRef', 'suitId', {
  suitId: 'int>ClothingSuitRef',
  /** Collection, a `DreamTypeEnum`. */
  type: 'int',
  sort: 'int',
  /** Number of suits of the collection that the player must own to unlock this one. */
  suitIdNum: 'int',
  /** Pieces, as ids of goods in the collection's shop: "22101#22102". */
  shopItems: 'str',
});
