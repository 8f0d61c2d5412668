import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { joinRows } from '#data/ref/joinRows';
import { type Columns, fullRow, type Row, type Table, value2Key } from '#data/ref/table';

const FOLDER = join(import.meta.dirname, '../../assets/tables');

export type Rows<R> = readonly R[] & {
  /** The row of a key; of several key columns all values, in their order. */
  get(...key: (number | string)[]): R | undefined;
};

const read = new Map<string, Rows<unknown>>();

/** The rows of a design table from all its files, the same that the client has: cells that a row leaves out are empty. */
export function tableOf<C extends Columns>(table: Table<C>): Rows<Row<C>> {
  const known = read.get(table.name) as Rows<Row<C>> | undefined;
  if (known) return known;
  const files = readdirSync(FOLDER)
    .filter((file) => file.startsWith(`${table.name}.`))
    .sort()
    .map((file) => ({ file, rows: JSON.parse(readFileSync(join(FOLDER, file), 'utf8')) }));
  const rows = joinRows(table, files).map((row) => fullRow(table, row as Partial<Row<C>>));
  const byKey = new Map(rows.map((row) => [value2Key(row, table.key), row]));
  const result = Object.assign(rows, { get: (...key: (number | string)[]) => byKey.get(key.join('_')) });
  read.set(table.name, result);
  return result;
}
