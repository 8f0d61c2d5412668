import type { ValueLine } from '../../TalentUtil';

/** What the lines make together, for each attribute of their group. */
export const sumOf = (lines: readonly ValueLine[]): number[] =>
  (lines[0]?.values ?? []).map((_, i) => lines.reduce((sum, { values }) => sum + (values[i] ?? 0), 0));
