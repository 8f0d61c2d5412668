import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const SOURCE = join(import.meta.dirname, '../src');
/**
 * Matches files with rows of design tables: `rows/ItemRef.json`, or `rows/ItemRef.farm.json` for rows that a feature
 * adds to `ItemRef`.
 */
const ROW_FILE = /(?:^|[\\/])rows[\\/]((\w+)(?:\.\w+)?\.json)$/;

export interface RowFile {
  /** File name, such as "ItemRef.farm.json". */
  readonly name: string;
  readonly table: string;
  readonly path: string;
}

let found: readonly RowFile[] | undefined;

/** Finds all files with rows of design tables, sorted by name. Cached after the first call. */
export function rowFiles(): readonly RowFile[] {
  found ??= readdirSync(SOURCE, { recursive: true, encoding: 'utf8' })
    .flatMap((file) => {
      const [, name, table] = ROW_FILE.exec(file) ?? [];
      return name && table ? [{ name, table, path: join(SOURCE, file) }] : [];
    })
    .sort((a, b) => (a.name < b.name ? -1 : 1));
  return found;
}

/** Reads all rows of a design table, as raw JSON, from all its files. */
export const rowsOf = <R>(table: string): R[] =>
  rowFiles()
    .filter((file) => file.table === table)
    .flatMap(({ path }): R[] => JSON.parse(readFileSync(path, 'utf8')));
