import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const FOLDER = join(import.meta.dirname, '../../assets/tables');

interface Declaration {
  readonly name: string;
  readonly columns: object;
}

/** As far as a row's own file gives them: cells that it leaves out are missing. */
type Cells<T extends Declaration> = { readonly [K in keyof T['columns']]?: any };

/** The rows of a design table, the same that the client has. */
export const rowsOf = <T extends Declaration>(table: T): readonly Cells<T>[] =>
  JSON.parse(readFileSync(join(FOLDER, `${table.name}.json`), 'utf8'));
