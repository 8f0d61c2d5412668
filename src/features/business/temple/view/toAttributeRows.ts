import type { ListedAttribute } from '#kit/cell/AttributeRow';
import type { GodAttributeText } from '../TempleUtils';

/** Converts the texts of a god's attributes to rows for an attribute list. */
export const toAttributeRows = (lines: readonly GodAttributeText[]): ListedAttribute[] =>
  lines.map(([name, now, gain]) => ({ name, now, ...(gain && { next: `+${gain}` }) }));
