import { type Table, value2Key } from './table';

export type RawRow = Readonly<Record<string, unknown>>;

/** File with rows of a table. The rows of one table can be spread over several files. */
export interface TableFile {
  readonly file: string;
  readonly rows: readonly RawRow[];
}

const fail = (problem: string): never => {
  throw new Error(problem);
};

/** Merges a table's rows from several files, so that features can add columns to the rows of a shared table. */
export function joinRows(
  { key }: Pick<Table, 'key'>,
  files: readonly TableFile[],
  failed: (problem: string) => void = fail,
): RawRow[] {
  if (key.length === 0) return files.flatMap(({ rows }) => rows);
  const joined = new Map<string, Record<string, unknown>>();
  const givenBy = new Map<string, string>();
  for (const { file, rows } of files) {
    const seen = new Set<string>();
    for (const row of rows) {
      const name = value2Key(row, key);
      if (seen.has(name)) failed(`${file}, row ${name}: duplicate key`);
      seen.add(name);
      const whole = joined.get(name) ?? {};
      joined.set(name, whole);
      for (const [column, cell] of Object.entries(row)) {
        const place = `${name} ${column}`;
        const other = givenBy.get(place);
        if (other && other !== file && !key.includes(column)) {
          failed(`${file}, row ${name}: ${column} is already set in ${other}`);
        }
        givenBy.set(place, file);
        whole[column] = cell;
      }
    }
  }
  return [...joined.values()];
}
