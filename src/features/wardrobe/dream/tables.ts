import { table } from '#data/ref/table';

/** Suits that are sold piece by piece, each once she has some others of its collection. */
export const dreamRef = table('DreamRef', 'suitId', {
  suitId: 'int>ClothingSuitRef',
  /** The collection, a `DreamTypeEnum`. */
  type: 'int',
  sort: 'int',
  /** So many suits of the collection open this one. */
  suitIdNum: 'int',
  /** Its pieces, as goods of the collection's shop: "22101#22102". */
  shopItems: 'str',
});
