import type { List } from '#engine/ui/List';
import { DressProxy } from '../DressProxy';

/** Filter value that shows all kinds of clothes, or all sub types of one kind. */
export const NO_FILTER = 0;
/** Ids of hair and shoes, the kinds of clothes without different sub types. */
const SINGLE_SUB_TYPE_KINDS: readonly number[] = [1, 4];

interface Typed {
  readonly typeRefId: number;
}

/** Kind of a piece of clothing, such as hair: a `ClothingParentTypeRef` id. */
export const clothingKindOf = ({ typeRefId }: Typed): number =>
  DressProxy.re.getTypeBySubType(typeRefId)?.refId ?? NO_FILTER;

/** Fills a list with filters for the sub types of `pieces`. Hides the list if `kind` has only one sub type. */
export function showSubTypes(list: List<number>, kind: number, pieces: readonly Typed[]): void {
  list.visible = kind !== NO_FILTER && !SINGLE_SUB_TYPE_KINDS.includes(kind);
  list.array = [NO_FILTER, ...new Set(pieces.map(({ typeRefId }) => typeRefId))];
  list.selectedIndex = -1;
  list.selectedIndex = 0;
  list.scrollTo(0);
}
