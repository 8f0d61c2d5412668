import { readFileSync } from 'node:fs';
import { rowFiles } from '../rowFiles';
import type { FixedParts } from './family';

interface Row {
  readonly icon?: string | number;
  readonly look?: FixedParts;
}

/** Reads a picture's fixed parts, such as its colour, from the design table's row with this icon or id. */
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
