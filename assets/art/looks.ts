import { readFileSync } from 'node:fs';
import { rowFiles } from '../rowFiles';
import type { FixedParts } from './family';

interface Row {
  readonly icon?: string | number;
  readonly look?: FixedParts;
}

/**
 * Finds the parts that a design table fixes for a picture: the `look` of the row whose `icon` is `name`. Rows without
 * an icon are found by their first column, the id.
 */
export function findFixedParts(table: string, name: string): FixedParts | undefined {
  for (const file of rowFiles()) {
    if (file.table !== table) continue;
    const text = readFileSync(file.path, 'utf8');
    if (!text.includes('"look"')) continue;
    const rows: readonly Row[] = JSON.parse(text);
    const row = rows.find((one) => one.look && String(one.icon || Object.values(one)[0]) === name);
    if (row) return row.look;
  }
  return undefined;
}
