import { readFileSync } from 'node:fs';
import { rowFiles } from '../rowFiles';
import type { FixedParts } from './family';

interface Row {
  readonly icon?: string | number;
  readonly look?: FixedParts;
}

/**
 * Finds the `look` of a picture: the parts that a design table prescribes for it. The picture's `name` is the `icon` of
 * its row, or the first cell if the row has no icon.
 */
export function findLook(table: string, name: string): FixedParts | undefined {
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
