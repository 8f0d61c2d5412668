import fs from 'node:fs';
import { rowFiles } from '#assets/rowFiles';

/** Formats each row as one line of JSON. */
const rowLines = (rows: readonly object[]): string[] =>
  rows.map((row) => JSON.stringify(row).replaceAll('":', '": ').replaceAll(',"', ', "'));

/** Replaces all rows of an existing design table file: `writeRows('ZodiacRef', rows)`. */
export function writeRows(file: string, rows: readonly object[]): void {
  const lines = rowLines(rows).map((line) => `  ${line}`);
  const found = rowFiles().find(({ name }) => name === `${file}.json`);
  if (!found) throw new Error(`${file}.json does not exist. Create it in the folder rows/ of its feature first.`);
  fs.writeFileSync(found.path, `[\n${lines.join(',\n')}\n]\n`);
}

interface ActivityTables {
  readonly id: number;
  readonly type: string;
  readonly info: object;
  readonly tokens?: readonly number[];
  readonly tables: Readonly<Record<string, readonly object[]>>;
}

/** Writes an activity with its design tables to a JSON file in `world/activities/`. */
export function writeActivity(file: string, { id, type, info, tokens, tables }: ActivityTables): void {
  const head = [`"id": ${id}`, `"type": "${type}"`, `"info": ${rowLines([info])[0]}`];
  if (tokens) head.push(`"tokens": ${JSON.stringify(tokens).replaceAll(',', ', ')}`);
  const lists = Object.entries(tables).map(
    ([name, rows]) => `    "${name}": [\n      ${rowLines(rows).join(',\n      ')}\n    ]`,
  );
  const text = `{\n  ${head.join(',\n  ')},\n  "tables": {\n${lists.join(',\n')}\n  }\n}\n`;
  fs.writeFileSync(`world/activities/${file}.json`, text);
}
