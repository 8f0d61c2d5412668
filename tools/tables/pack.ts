import { basename, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { tableFilePath } from '#data/ref/files';
import { joinRows, type RawRow } from '#data/ref/joinRows';
import { type PackedTable, pack } from '#data/ref/packedTable';
import { type Columns, columnKind, fullRow, type Table, value2Key } from '#data/ref/table';
import { ELangType } from '#framework/enums/ELangType';
import { cachedResult } from '../lib/cached';
import { fileStamp, filesBelow, hashFolders, pathsBelow, readJson } from '../lib/files';
import { ROWS_FILE } from '../lib/kinds';
import { OPERATOR_TABLES_DIR } from '../lib/operator';
import { UserError } from '../lib/UserError';
import {
  checkGoals,
  checkGuide,
  checkLockTexts,
  checkTables,
  checkTranslation,
  groupByTable,
  type TableSource,
} from './check';

/** Translated texts of one language, by table, row key and column. */
export type Translation = Readonly<Record<string, TranslatedRows>>;
export type TranslatedRows = Readonly<Record<string, RawRow>>;

/** Checks and packs the design tables for every language. Returns the content of each file by path. */
export async function packTables(...folders: string[]): Promise<Map<string, string>> {
  const declared = await declaredTables();
  const paths = tablePaths(...folders);
  const files = [...paths.keys()];
  const sources = readTableSources(paths, declared);
  const problems = [...checkTables(sources), ...checkGuide(sources)];
  const translations: Record<string, Record<string, TranslatedRows>> = {};
  for (const file of files.filter(isTranslation)) {
    const [, language = '', name = ''] = file.replace('.json', '').split('/');
    if (!LANGUAGES.includes(language))
      problems.push(`${file}: unknown language "${language}". The languages are ${LANGUAGES.join(', ')}`);
    const changes = readJson<TranslatedRows>(paths.get(file)!);
    problems.push(...checkTranslation(file, changes, tableForFile(`${name}.json`, declared), sources));
    translations[language] = { ...translations[language], [name]: changes };
  }
  if (problems.length > 0) throw new UserError(`Fix these errors in the design tables:\n${problems.join('\n')}`);
  // Only warn about these problems: an operator's own game server may support more actions.
  for (const warning of [...checkLockTexts(sources), ...checkGoals(sources)]) console.warn(warning);
  return new Map(
    Object.values(ELangType).flatMap((language) =>
      packLanguage(sources, translations[language] ?? {}).map(
        ([name, text]) => [tableFilePath(language, name), text] as const,
      ),
    ),
  );
}

const LANGUAGES: readonly string[] = Object.values(ELangType);

const isTranslation = (file: string): boolean => file.startsWith('lang/');

/** Reads the rows of all files except translations, together with the declarations of their tables. */
export const readTableSources = (
  paths: ReadonlyMap<string, string>,
  declared: ReadonlyMap<string, Table>,
): TableSource[] =>
  [...paths]
    .filter(([file]) => !isTranslation(file))
    .map(([file, path]) => {
      // Remove `look`, which describes how to draw the picture of the row. It isn't a column of the table.
      const rows = readJson<RawRow[]>(path).map(({ look, ...row }) => row);
      return { file, table: tableForFile(file, declared), rows };
    });

/** Paths of the design table files by name. An operator's file replaces the game's file of the same name. */
export function tablePaths(...folders: string[]): Map<string, string> {
  const own = folders.length > 0 ? [] : pathsBelow('src', ROWS_FILE).map((path) => [basename(path), path] as const);
  const others = folders.length > 0 ? folders : operatorTables;
  return new Map([
    ...own,
    ...others.flatMap((folder) => filesBelow(folder).map((file) => [file, `${folder}/${file}`] as const)),
  ]);
}

const operatorTables = OPERATOR_TABLES_DIR ? [OPERATOR_TABLES_DIR] : [];

/** Cache key that changes with the rows, the declarations, and the code that packs them. */
export const tablesCacheKey = (): string =>
  hashFolders([...operatorTables, 'tools/tables']) +
  hashFolders(['src'], /^data\/ref\/|(?:^|\/)(?:tables\.ts|rows\/[^/]+\.json)$/);

/** Packed design tables of the game and its operator. Cached until one of their files changes. */
export const packedTables = async (): Promise<ReadonlyMap<string, string>> =>
  new Map(await cachedResult('tables', tablesCacheKey(), async () => [...(await packTables())]));

/** Finds all tables that are declared in a `tables.ts`, by name. */
export async function declaredTables(): Promise<Map<string, Table>> {
  const tables = new Map<string, Table>();
  for (const file of filesBelow('src').filter((path) => basename(path) === 'tables.ts')) {
    // With its time in the address, a changed file is loaded again while `npm run dev` runs.
    const address = `${pathToFileURL(resolve('src', file))}?${fileStamp(`src/${file}`)}`;
    const module: Record<string, Table> = await import(/* @vite-ignore */ address);
    for (const table of Object.values(module)) {
      // Skip other exports: a `tables.ts` may also export constants that its cells use.
      if (!table.columns) continue;
      if (tables.has(table.name)) throw new UserError(`src/${file}: another tables.ts already declares ${table.name}`);
      tables.set(table.name, table);
    }
  }
  return tables;
}

/** Finds the declaration of a file's table: `ItemRef` for "ItemRef.talent.json", `StepRef` for "StepRef_3.json". */
export function tableForFile(file: string, declared: ReadonlyMap<string, Table>): Table {
  const name = basename(file).split('.')[0]!;
  const whole = declared.get(name.replace(/_\d+$/, ''));
  const table = declared.get(name) ?? (whole?.when === 'alone' ? { ...whole, name } : undefined);
  if (!table) throw new UserError(`${file}: no tables.ts declares ${name}`);
  return table;
}

/** Packs the tables of one language. Returns the name and the text of each file. */
function packLanguage(sources: readonly TableSource[], translation: Translation): [name: string, text: string][] {
  const files = new Map<string, Record<string, PackedTable>>([
    ['preRef', {}],
    ['ref0', {}],
  ]);
  for (const [table, parts] of groupByTable(sources)) {
    const rows = joinRows(table, parts);
    const name = { first: 'preRef', main: 'ref0', alone: table.name }[table.when];
    files.set(name, { ...files.get(name), [table.name]: packTable(table, rows, translation[table.name] ?? {}) });
  }
  return [...files].map(([name, tables]) => [name, JSON.stringify(tables)]);
}

function packTable(table: Table, rows: readonly RawRow[], changes: TranslatedRows): PackedTable {
  const names = Object.keys(table.columns);
  const masked = names.filter((name) => columnKind(table.columns[name]!) === 'masked');
  return pack(
    names,
    rows.map((row) => ({
      ...fullRow<Columns>(table, row),
      ...changes[value2Key(row, table.key)],
      ...Object.fromEntries(masked.map((name) => [name, `x${Buffer.from(String(row[name])).toString('base64')}`])),
    })),
  );
}
