import { writeFileSync } from 'node:fs';

/** Rows as design tables have them, a line for each. */
export const rowLines = (rows: readonly object[]): string[] =>
  rows.map((row) => JSON.stringify(row).replaceAll('":', '": ').replaceAll(',"', ', "'));

/** Writes rows of a design table: `writeRows('ZodiacRef', rows)`. */
export function writeRows(file: string, rows: readonly object[]): void {
  const lines = rowLines(rows).map((line) => `  ${line}`);
  writeFileSync(`assets/tables/${file}.json`, `[\n${lines.join(',\n')}\n]\n`);
}
