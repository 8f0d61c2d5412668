import { readdirSync, readFileSync } from 'node:fs';
import type { Look } from './family';

const TABLES = 'assets/tables';

interface Row {
  readonly icon?: string | number;
  readonly look?: Look;
}

/** What a table says about a picture: the `look` of the row whose `icon`, or else whose first cell, is its name. */
export function lookIn(table: string, name: string): Look | undefined {
  for (const file of readdirSync(TABLES)) {
    if (!file.startsWith(`${table}.`)) continue;
    const text = readFileSync(`${TABLES}/${file}`, 'utf8');
    if (!text.includes('"look"')) continue;
    const rows: readonly Row[] = JSON.parse(text);
    const row = rows.find((one) => one.look && String(one.icon || Object.values(one)[0]) === name);
    if (row) return row.look;
  }
  return undefined;
}
