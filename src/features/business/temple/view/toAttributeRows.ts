import type { Attribute } from '#kit/cell/AttributeRow';
import type { PropDesc } from '../TempleUtils';

/** Converts the texts of a god's attributes to rows for an attribute list. */
export const toAttributeRows = (lines: readonly PropDesc[]): Attribute[] =>
  lines.map(([name, now, gain]) => ({ name, now, ...(gain && { next: `+${gain}` }) }));
