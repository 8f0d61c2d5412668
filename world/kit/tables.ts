import { readFileSync } from 'node:fs';
import { rowFiles } from '#assets/rowFiles';
import { joinRows } from '#data/ref/joinRows';
import { indexed, type Rows, sources } from '#data/ref/rows';
import { type Columns, fullRow, type Row, type Table } from '#data/ref/table';

const read = new Map<string, Rows<unknown>>();

/** The rows of a design table from all its files, the same that the client has: cells that a row leaves out are empty. */
export function tableOf<C extends Columns>(table: Table<C>): Rows<Row<C>> {
  const known = read.get(table.name) as Rows<Row<C>> | undefined;
  if (known) return known;
  const files = rowFiles()
    .filter((file) => file.table === table.name)
    .map(({ name, path }) => ({ file: name, rows: JSON.parse(readFileSync(path, 'utf8')) }));
  const rows = indexed(
    table,
    joinRows(table, files).map((row) => fullRow(table, row as Partial<Row<C>>)),
  );
  read.set(table.name, rows);
  return rows;
}

sources.push(tableOf);
