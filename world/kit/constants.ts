import { constantRef } from '#data/ref/tables/tables';
import { loadRows } from './tables';

const rows = loadRows(constantRef);

/** Value of a constant in the design tables. Throws an error for an unknown key. */
export function constantText(key: string): string {
  const row = rows.get(key);
  if (!row) throw new Error(`the design tables have no constant "${key}"`);
  return row.value;
}

/** Value of a constant as a number. Throws an error for an unknown key. */
export const constantNumber = (key: string): number => Number(constantText(key));
