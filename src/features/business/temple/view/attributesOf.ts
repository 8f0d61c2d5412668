import type { Attribute } from '#kit/cell/AttributeRow';
import type { PropDesc } from '../TempleUtils';

/** What a god gives, as rows show it: with what the next step adds. */
export const attributesOf = (lines: readonly PropDesc[]): Attribute[] =>
  lines.map(([name, now, gain]) => ({ name, now, ...(gain && { next: `+${gain}` }) }));
