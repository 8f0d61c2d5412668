import type { List } from '#engine/ui/List';
import { DressProxy } from '../DressProxy';

/** Selects all kinds of clothes, or all sub types of one kind. */
export const ALL = 0;
/** Hair and shoes: each has a single sub type. */
const WITHOUT_SUB_TYPES: readonly number[] = [1, 4];

interface Typed {
  readonly typeRefId: number;
}

/** Kind of a piece of clothing, such as hair: a `ClothingParentTypeRef` id. */
export const kindOf = ({ typeRefId }: Typed): number => DressProxy.re.getTypeBySubType(typeRefId)?.refId ?? ALL;

/**
 * Fills the filter with the sub types that occur among `pieces`, and selects all. Hidden for kinds with a single sub
 * type.
 */
export function offerSubTypes(list: List<number>, kind: number, pieces: readonly Typed[]): void {
  list.visible = kind !== ALL && !WITHOUT_SUB_TYPES.includes(kind);
  list.array = [ALL, ...new Set(pieces.map(({ typeRefId }) => typeRefId))];
  list.selectedIndex = -1;
  list.selectedIndex = 0;
  list.scrollTo(0);
}
