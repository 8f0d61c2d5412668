import type { List } from '#engine/ui/List';
import { DressProxy } from '../DressProxy';

/** Stands for all kinds, and for all sub types of one. */
export const ALL = 0;
/** Each of these kinds has one sub type. */
const WITHOUT_SUB_TYPES: readonly number[] = [1, 4];

interface Typed {
  readonly typeRefId: number;
}

/** The kind that a piece belongs to. */
export const kindOf = ({ typeRefId }: Typed): number => DressProxy.re.getTypeBySubType(typeRefId)?.refId ?? ALL;

/** Offers the sub types that there are among some pieces of a kind, and begins with all of them. */
export function offerSubTypes(list: List<number>, kind: number, pieces: readonly Typed[]): void {
  list.visible = kind !== ALL && !WITHOUT_SUB_TYPES.includes(kind);
  list.array = [ALL, ...new Set(pieces.map(({ typeRefId }) => typeRefId))];
  list.selectedIndex = -1;
  list.selectedIndex = 0;
  list.scrollTo(0);
}
