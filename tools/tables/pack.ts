import { readFile } from 'node:fs/promises';
import { basename, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { refFile } from '#data/ref/files';
import { type PackedTable, pack } from '#data/ref/jsonh';
import { type Columns, fullRow, kindOf, type Table, value2Key } from '#data/ref/table';
import { ELangType } from '#framework/enums/ELangType';
import { filesBelow } from '../lib/files';
import { UserError } from '../lib/UserError';
import { checkChanges, checkTables, type RawRow, type Source, silentFunctions } from './check';

/** Changed texts of one language: by table, then row key, then column. */
export type Translation = Readonly<Record<string, Changes>>;
export type Changes = Readonly<Record<string, RawRow>>;

/**
 * Reads the design tables, checks them against their declarations and packs them for every language: the text of
 * each file by its name, such as "ref/ref0.json".
 */
export async function packTables(folder = 'assets/tables'): Promise<Map<string, string>> {
  const declared = await declaredTables();
  const files = await filesBelow(folder);
  const isTranslation = (file: string): boolean => file.startsWith('lang/');
  const sources = await Promise.all(
    files
      .filter((file) => !isTranslation(file))
      .map(async (file): Promise<Source> => {
        return { file, table: tableOf(file, declared), rows: await readJson(`${folder}/${file}`) };
      }),
  );
  const problems = checkTables(sources);
  const translations: Record<string, Record<string, Changes>> = {};
  for (const file of files.filter(isTranslation)) {
    const [, language = '', name = ''] = file.replace('.json', '').split('/');
    const changes = await readJson<Changes>(`${folder}/${file}`);
    problems.push(...checkChanges(file, changes, tableOf(`${name}.json`, declared), sources));
    translations[language] = { ...translations[language], [name]: changes };
  }
  if (problems.length > 0) throw new UserError(`The design tables have faults:\n${problems.join('\n')}`);
  for (const warning of silentFunctions(sources)) console.warn(warning);
  return new Map(
    Object.values(ELangType).flatMap((language) =>
      packLanguage(sources, translations[language] ?? {}).map(
        ([name, text]) => [refFile(language, name), text] as const,
      ),
    ),
  );
}

async function readJson<T>(path: string): Promise<T> {
  try {
    return JSON.parse(await readFile(path, 'utf8'));
  } catch (error) {
    throw new UserError(`${path}: ${(error as Error).message}`);
  }
}

/** Every table that a `tables.ts` declares, by name. */
async function declaredTables(): Promise<Map<string, Table>> {
  const tables = new Map<string, Table>();
  for (const file of (await filesBelow('src')).filter((path) => basename(path) === 'tables.ts')) {
    const module: Record<string, Table> = await import(/* @vite-ignore */ pathToFileURL(resolve('src', file)).href);
    for (const table of Object.values(module)) {
      if (tables.has(table.name)) throw new UserError(`src/${file} declares ${table.name} a second time`);
      tables.set(table.name, table);
    }
  }
  return tables;
}

/** "ItemRef.talent.json" adds to ItemRef; "StepRef_3.json" is the third part of a table that is loaded in parts. */
function tableOf(file: string, declared: ReadonlyMap<string, Table>): Table {
  const name = basename(file).split('.')[0]!;
  const whole = declared.get(name.replace(/_\d+$/, ''));
  const table = declared.get(name) ?? (whole?.when === 'alone' ? { ...whole, name } : undefined);
  if (!table) throw new UserError(`${file}: no tables.ts declares ${name}`);
  return table;
}

/** The content of each file of one language. */
function packLanguage(sources: readonly Source[], translation: Translation): [name: string, text: string][] {
  const files = new Map<string, Record<string, PackedTable>>([
    ['preRef', {}],
    ['ref0', {}],
  ]);
  for (const table of new Set(sources.map((source) => source.table))) {
    const rows = sources.filter((source) => source.table === table).flatMap((source) => source.rows);
    const name = { first: 'preRef', main: 'ref0', alone: table.name }[table.when];
    files.set(name, { ...files.get(name), [table.name]: packTable(table, rows, translation[table.name] ?? {}) });
  }
  return [...files].map(([name, tables]) => [name, JSON.stringify(tables)]);
}

export function packTable(table: Table, rows: readonly RawRow[], changes: Changes): PackedTable {
  const names = Object.keys(table.columns);
  const masked = names.filter((name) => kindOf(table.columns[name]!) === 'masked');
  return pack(
    names,
    rows.map((row) => ({
      ...fullRow<Columns>(table, row),
      ...changes[value2Key(row, table.key)],
      ...Object.fromEntries(masked.map((name) => [name, `x${Buffer.from(String(row[name])).toString('base64')}`])),
    })),
  );
}
