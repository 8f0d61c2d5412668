import { type Column, kindOf, type Table, value2Key } from '#data/ref/table';

export type RawRow = Readonly<Record<string, unknown>>;

/** One file of rows. A table may have several, one for each feature that adds to it. */
export interface Source {
  readonly file: string;
  readonly table: Table;
  readonly rows: readonly RawRow[];
}

interface Entry {
  readonly table: Table;
  readonly row: RawRow;
  readonly file: string;
  /** The row's key, or its number where it has none. */
  readonly name: string;
}

type Tables = ReadonlyMap<string, ReadonlyMap<string, Entry>>;

const isText = (cell: unknown): boolean => typeof cell === 'string';

const TYPES: Record<ReturnType<typeof kindOf>, readonly [name: string, test: (cell: unknown) => boolean]> = {
  int: ['a whole number', Number.isInteger],
  parent: ['a whole number', Number.isInteger],
  num: ['a number', Number.isFinite],
  text: ['a text', isText],
  str: ['a text', isText],
  masked: ['a text', isText],
  reward: ['a text like "1_100011_5,1_100002_5"', (cell) => /^(\d+_\d+_\d+(,(?=\d)|$))*$/.test(String(cell))],
  ints: ['a list of whole numbers', (cell) => Array.isArray(cell) && cell.every(Number.isInteger)],
  json: ['any value', () => true],
};

/** What is wrong with the rows: each problem names its file, row and reason. */
export function checkTables(sources: readonly Source[]): string[] {
  const problems: string[] = [];
  const report = ({ file, name }: Entry, reasons: readonly string[]): void => {
    for (const reason of reasons) problems.push(`${file}, row ${name}: ${reason}`);
  };
  const tables = new Map<string, Map<string, Entry>>();
  for (const { file, table, rows } of sources) {
    const entries = tables.get(table.name) ?? new Map<string, Entry>();
    tables.set(table.name, entries);
    for (const [index, row] of rows.entries()) {
      const key = table.key.length > 0 ? value2Key(row, table.key) : String(entries.size);
      const entry = { table, row, file, name: key || `number ${index + 1}` };
      const twin = entries.get(key);
      report(entry, twin ? [`its key stands in ${twin.file} already`] : wrongCells(table, row));
      entries.set(key, entry);
    }
  }
  // A wrong cell would be reported again as a reference to nothing.
  if (problems.length > 0) return problems;
  const groups = new Set([...(tables.get('RewardGroupRef')?.values() ?? [])].map(({ row }) => `${row.rewardGroupId}`));
  for (const entries of tables.values()) {
    for (const entry of entries.values()) report(entry, deadReferences(entry, tables, groups));
  }
  return problems;
}

function wrongCells({ columns, key }: Table, row: RawRow): string[] {
  const missing = key.filter((name) => row[name] === undefined).map((name) => `${name} is missing`);
  const wrong = Object.entries(row).flatMap(([name, cell]) => {
    const column = Object.hasOwn(columns, name) ? columns[name] : undefined;
    if (!column) return [`there is no column ${name}`];
    const [type, test] = TYPES[kindOf(column)];
    return test(cell) ? [] : [`${name} must be ${type}, not ${JSON.stringify(cell)}`];
  });
  return [...missing, ...wrong];
}

function deadReferences({ table, row }: Entry, tables: Tables, groups: ReadonlySet<string>): string[] {
  const lost = (column: Column, cell: unknown): string[] => {
    if (column === 'reward') return lostItems(`${cell}`, tables, groups);
    const target = column === 'parent' ? table.name : column.split('>')[1];
    if (!target) return [];
    return (Array.isArray(cell) ? cell : [cell])
      .filter((id) => id && id !== '0' && !tables.get(target)?.has(`${id}`))
      .map((id) => `${target} ${id}`);
  };
  return Object.entries(row).flatMap(([name, cell]) => {
    const column = table.columns[name]!;
    const reasons = lost(column, cell).map((what) => `${name} names ${what}, which does not exist`);
    const isCircle = column === 'parent' && leadsBack(tables.get(table.name)!, value2Key(row, table.key), name);
    return isCircle ? [...reasons, `${name} leads back to the row itself`] : reasons;
  });
}

function lostItems(reward: string, tables: Tables, groups: ReadonlySet<string>): string[] {
  return reward
    .split(',')
    .filter(Boolean)
    .flatMap((entry) => {
      const [type, id = ''] = entry.split('_');
      if (type === '2') return groups.has(id) ? [] : [`reward group ${id}`];
      return tables.get('ItemRef')?.has(id) ? [] : [`item ${id}`];
    });
}

function leadsBack(entries: ReadonlyMap<string, Entry>, start: string, column: string): boolean {
  let key = start;
  for (let steps = 0; steps <= entries.size; steps++) {
    key = `${entries.get(key)?.row[column] ?? 0}`;
    if (key === start) return true;
  }
  return false;
}

/** A function without a lock text counts as open, even to players who have not met its condition. */
export function silentFunctions(sources: readonly Source[]): string[] {
  return sources
    .filter(({ table }) => table.name === 'FunctionOpenRef')
    .flatMap(({ file, rows }) =>
      rows
        .filter((row) => !row.desc && (row.openCondition || row.openCondition1 || row.vipOpen))
        .map(({ refId }) => `${file}, row ${refId}: has a condition but no desc, so that it counts as open`),
    );
}

/** Translations may change the texts of rows that exist, nothing else. */
export function checkChanges(
  file: string,
  changes: Readonly<Record<string, RawRow>>,
  table: Table,
  sources: readonly Source[],
): string[] {
  const keys = new Set(
    sources.filter((s) => s.table.name === table.name).flatMap((s) => s.rows.map((row) => value2Key(row, table.key))),
  );
  return Object.entries(changes).flatMap(([key, row]) => {
    const lost = keys.has(key) ? [] : ['there is no such row'];
    const wrong = Object.keys(row).filter((name) => table.columns[name] !== 'text' || typeof row[name] !== 'string');
    return [...lost, ...wrong.map((name) => `${name} is no text to translate`)].map(
      (what) => `${file}, row ${key}: ${what}`,
    );
  });
}
