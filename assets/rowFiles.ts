import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const SOURCE = join(import.meta.dirname, '../src');
/** Rows lie in folders of this name: those of a table beside it, what a feature adds to it with that feature. */
const FILE = /(?:^|[\\/])rows[\\/]((\w+)(?:\.\w+)?\.json)$/;

export interface RowFile {
  /** "ItemRef.farm.json" */
  readonly name: string;
  readonly table: string;
  readonly path: string;
}

let found: readonly RowFile[] | undefined;

/** Every file with rows of a design table, by name. */
export function rowFiles(): readonly RowFile[] {
  found ??= readdirSync(SOURCE, { recursive: true, encoding: 'utf8' })
    .flatMap((file) => {
      const [, name, table] = FILE.exec(file) ?? [];
      return name && table ? [{ name, table, path: join(SOURCE, file) }] : [];
    })
    .sort((a, b) => (a.name < b.name ? -1 : 1));
  return found;
}

/** All rows of a table, as they are written. */
export const rowsOf = <R>(table: string): R[] =>
  rowFiles()
    .filter((file) => file.table === table)
    .flatMap(({ path }): R[] => JSON.parse(readFileSync(path, 'utf8')));
