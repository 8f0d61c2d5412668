import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { rowFiles } from '#assets/rowFiles';
import { joinRows, type RawRow } from '#data/ref/joinRows';
import { indexRows, type Rows, tableSources } from '#data/ref/rows';
import { type Columns, fullRow, type Row, type Table } from '#data/ref/table';

const loadedTables = new Map<string, Rows<unknown>>();

/**
 * Paths of all table files, by file name. A file in the operator's resources folder replaces the built-in file of the
 * same name, as in the client.
 */
function rowPaths(): Map<string, string> {
  const { RESOURCES } = process.env;
  const folder = `${RESOURCES}/tables`;
  const theirs = RESOURCES && existsSync(folder) ? readdirSync(folder) : [];
  return new Map([
    ...rowFiles().map(({ name, path }) => [name, path] as const),
    ...theirs.map((name) => [name, `${folder}/${name}`] as const),
  ]);
}

function readRows(path: string): readonly RawRow[] {
  try {
    return JSON.parse(readFileSync(path, 'utf8'));
  } catch (error) {
    throw new Error(`${path}: ${(error as Error).message}`);
  }
}

/** Loads a design table from all its files. Missing cells get the empty value of their type. */
export function loadRows<C extends Columns>(table: Table<C>): Rows<Row<C>> {
  const known = loadedTables.get(table.name) as Rows<Row<C>> | undefined;
  if (known) return known;
  const files = [...rowPaths()]
    .filter(([file]) => file.split('.')[0] === table.name)
    .map(([file, path]) => ({ file, rows: readRows(path) }));
  const rows = indexRows(
    table,
    joinRows(table, files).map((row) => fullRow(table, row as Partial<Row<C>>)),
  );
  loadedTables.set(table.name, rows);
  return rows;
}

tableSources.push(loadRows);
