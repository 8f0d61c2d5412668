import type { List } from '#engine/ui/List';
import { DressProxy } from '../DressProxy';

/** Selects all kinds of clothes, or all sub types of one kind. */
export const NO_FILTER = 0;
/** Hair and shoes: each has a single sub type. */
const SINGLE_SUB_TYPE_KINDS: readonly number[] = [1, 4];

interface Typed {
  readonly typeRefId: number;
}

/** Kind of a piece of clothing, such as hair: a `ClothingParentTypeRef` id. */
export const clothingKindOf = ({ typeRefId }: Typed): number =>
  DressProxy.re.getTypeBySubType(typeRefId)?.refId ?? NO_FILTER;

/**
 * Fills the filter with the sub types that occur among `pieces`, and selects all. Hidden for kinds with a single sub
 * type.
 */
export function showSubTypes(list: List<number>, kind: number, pieces: readonly Typed[]): void {
  list.visible = kind !== NO_FILTER && !SINGLE_SUB_TYPE_KINDS.includes(kind);
  list.array = [NO_FILTER, ...new Set(pieces.map(({ typeRefId }) => typeRefId))];
  list.selectedIndex = -1;
  list.selectedIndex = 0;
  list.scrollTo(0);
}
