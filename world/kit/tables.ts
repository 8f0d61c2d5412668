import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { joinRows } from '#data/ref/joinRows';
import { indexed, type Rows, sources } from '#data/ref/rows';
import { type Columns, fullRow, type Row, type Table } from '#data/ref/table';

const FOLDER = join(import.meta.dirname, '../../assets/tables');

const read = new Map<string, Rows<unknown>>();

/** The rows of a design table from all its files, the same that the client has: cells that a row leaves out are empty. */
export function tableOf<C extends Columns>(table: Table<C>): Rows<Row<C>> {
  const known = read.get(table.name) as Rows<Row<C>> | undefined;
  if (known) return known;
  const files = readdirSync(FOLDER)
    .filter((file) => file.startsWith(`${table.name}.`))
    .sort()
    .map((file) => ({ file, rows: JSON.parse(readFileSync(join(FOLDER, file), 'utf8')) }));
  const rows = indexed(
    table,
    joinRows(table, files).map((row) => fullRow(table, row as Partial<Row<C>>)),
  );
  read.set(table.name, rows);
  return rows;
}

sources.push(tableOf);
