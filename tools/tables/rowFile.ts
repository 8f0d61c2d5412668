import { writeFileSync } from 'node:fs';

/** Writes rows of a design table, a line for each: `writeRows('ZodiacRef', rows)`. */
export function writeRows(file: string, rows: readonly object[]): void {
  const lines = rows.map((row) => `  ${JSON.stringify(row).replaceAll('":', '": ').replaceAll(',"', ', "')}`);
  writeFileSync(`assets/tables/${file}.json`, `[\n${lines.join(',\n')}\n]\n`);
}
