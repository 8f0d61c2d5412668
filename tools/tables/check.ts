import { type ActionGoal, type ActionName, countedActions } from '#data/ref/countedActions';
import { joinRows, type RawRow, type TableFile } from '#data/ref/joinRows';
import { type ColumnType, columnKind, type Table, value2Key } from '#data/ref/table';
import { EGuideTrigger, guideActionNames, supportedGuideTriggers } from '#features/town/guide/enums';
import type { GuideRow } from '#features/town/guide/tables';

/** File with rows of a design table. Several features can add rows to one table, each in a file of its own. */
export interface TableSource extends TableFile {
  readonly table: Table;
}

/** Rows of all tables, merged from all files of each table, by table name and row key. */
type Tables = ReadonlyMap<string, ReadonlyMap<string, RawRow>>;

export function groupByTable(sources: readonly TableSource[]): [table: Table, files: TableSource[]][] {
  const groups = new Map<string, [Table, TableSource[]]>();
  for (const source of sources) {
    const group = groups.get(source.table.name);
    if (group) group[1].push(source);
    else groups.set(source.table.name, [source.table, [source]]);
  }
  return [...groups.values()];
}

const isText = (cell: unknown): boolean => typeof cell === 'string';

const TYPES: Record<ReturnType<typeof columnKind>, readonly [name: string, test: (cell: unknown) => boolean]> = {
  int: ['a whole number', Number.isInteger],
  parent: ['a whole number', Number.isInteger],
  num: ['a number', Number.isFinite],
  text: ['a text', isText],
  str: ['a text', isText],
  masked: ['a text', isText],
  reward: ['a text like "1_100011_5,1_100002_5"', (cell) => /^(\d+_\d+_\d+(,(?=\d)|$))*$/.test(String(cell))],
  ints: ['a list of whole numbers', (cell) => Array.isArray(cell) && cell.every(Number.isInteger)],
  json: ['any value', () => true],
  goal: ['any value', () => true],
  deed: ['a text', isText],
};

/** Returns the errors in all rows, such as wrong cells, repeated keys, and references to missing rows. */
export function checkTables(sources: readonly TableSource[]): string[] {
  const problems = reportRows(sources, wrongCells);
  const tables = new Map(
    groupByTable(sources).map(([table, files]) => {
      const rows = joinRows(table, files, (problem) => problems.push(problem));
      return [table.name, new Map(rows.map((row, index) => [value2Key(row, table.key) || `${index}`, row]))];
    }),
  );
  // Stop here: the next check would report a wrong cell again, as a reference to a missing row.
  if (problems.length > 0) return problems;
  const groups = new Set([...(tables.get('RewardGroupRef')?.values() ?? [])].map((row) => `${row.rewardGroupId}`));
  return reportRows(sources, (table, row) => deadReferences(table, row, tables, groups));
}

function reportRows(sources: readonly TableSource[], check: (table: Table, row: RawRow) => string[]): string[] {
  return sources.flatMap(({ file, table, rows }) =>
    rows.flatMap((row, index) => {
      const name = value2Key(row, table.key) || `number ${index + 1}`;
      return check(table, row).map((reason) => `${file}, row ${name}: ${reason}`);
    }),
  );
}

function wrongCells({ columns, key }: Table, row: RawRow): string[] {
  const missing = key.filter((name) => row[name] === undefined).map((name) => `${name} is missing`);
  const wrong = Object.entries(row).flatMap(([name, cell]) => {
    const column = Object.hasOwn(columns, name) ? columns[name] : undefined;
    if (!column) return [`unknown column ${name}`];
    const [type, test] = TYPES[columnKind(column)];
    return test(cell) ? [] : [`${name} must be ${type}, not ${JSON.stringify(cell)}`];
  });
  return [...missing, ...wrong];
}

function deadReferences(table: Table, row: RawRow, tables: Tables, groups: ReadonlySet<string>): string[] {
  const lost = (column: ColumnType, cell: unknown): string[] => {
    if (column === 'reward') return lostItems(`${cell}`, tables, groups);
    const target = column === 'parent' ? table.name : column.split('>')[1];
    if (!target) return [];
    return (Array.isArray(cell) ? cell : [cell])
      .filter((id) => id && id !== '0' && !tables.get(target)?.has(`${id}`))
      .map((id) => `${target} ${id}`);
  };
  return Object.entries(row).flatMap(([name, cell]) => {
    const column = table.columns[name]!;
    const reasons = lost(column, cell).map((what) => `${name} refers to ${what}, which does not exist`);
    const isCircle = column === 'parent' && leadsBack(tables.get(table.name)!, value2Key(row, table.key), name);
    return isCircle ? [...reasons, `${name} makes the row its own ancestor`] : reasons;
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

function leadsBack(rows: ReadonlyMap<string, RawRow>, start: string, column: string): boolean {
  let key = start;
  for (let steps = 0; steps <= rows.size; steps++) {
    key = `${rows.get(key)?.[column] ?? 0}`;
    if (key === start) return true;
  }
  return false;
}

/** Goals that a row sets for players, each with the name of its column. */
export function rowGoals(
  { columns }: Table,
  row: RawRow,
): (readonly [column: string, goal: Pick<ActionGoal, 'type' | 'condition'>])[] {
  return Object.entries(row).flatMap(([name, cell]) => {
    const kind = columnKind(columns[name]!);
    if (!cell || (kind !== 'goal' && kind !== 'deed')) return [];
    return [[name, kind === 'goal' ? (cell as ActionGoal) : { type: cell as ActionName }]];
  });
}

/** Returns all goals that the rows of a file set for players, such as hiring 10 workers. */
export const fileGoals = ({ rows, table }: TableSource) =>
  rows.flatMap((row) => rowGoals(table, row).map(([, goal]) => goal));

/** Returns warnings about goals that can't be reached: no code counts the action, or its target doesn't exist. */
export function checkGoals(sources: readonly TableSource[]): string[] {
  const keys = new Map(
    groupByTable(sources).map(([table, files]) => [
      table.name,
      new Set(files.flatMap(({ rows }) => rows.map((row) => value2Key(row, table.key)))),
    ]),
  );
  const idle = ({ type, condition }: Pick<ActionGoal, 'type' | 'condition'>): string => {
    if (!Object.hasOwn(countedActions, type)) return `unknown action "${type}", see src/data/ref/countedActions.ts`;
    return !condition || keys.get(countedActions[type])?.has(`${condition}`)
      ? ''
      : `the action "${type}" has no target ${countedActions[type] || 'with the id'} ${condition}`;
  };
  return reportRows(sources, (table, row) =>
    rowGoals(table, row).flatMap(([name, goal]) => {
      const what = idle(goal);
      return what ? [`${name}: ${what}`] : [];
    }),
  );
}

/** Returns warnings about game features that are never locked, because their lock text (`desc`) is missing. */
export function checkLockTexts(sources: readonly TableSource[]): string[] {
  return sources
    .filter(({ table }) => table.name === 'FunctionOpenRef')
    .flatMap(({ file, rows }) =>
      rows
        .filter((row) => !row.desc && (row.openCondition || row.openCondition1 || row.vipOpen))
        .map(
          ({ refId }) => `${file}, row ${refId}: add a "desc", because the game ignores unlock conditions without one`,
        ),
    );
}

const GUIDES = ['GuideNewRef', 'GuideNewAuxiliaryRef'];

/** Returns the errors in the in-game guide (tutorial), such as steps that would never start or never end. */
export const checkGuide = (sources: readonly TableSource[]): string[] =>
  sources
    .filter(({ table }) => GUIDES.includes(table.name))
    .flatMap(({ table, file, rows }) =>
      rows.flatMap((row, index) => {
        const { refId, group, triggerType, exeCount, exeInfo } = row as Partial<GuideRow>;
        const before = rows[index - 1] as Partial<GuideRow> | undefined;
        // A group of steps needs at least one that an event triggers. Only auxiliary groups are started by code.
        const isStarted =
          table.name !== 'GuideNewRef' ||
          rows.some((other) => other.group === group && other.triggerType !== EGuideTrigger.Custom);
        const canStart = supportedGuideTriggers.some((kind) => kind === triggerType);
        const { external } = exeInfo ?? {};
        return [
          before && before.refId! >= refId! && 'refId must be higher than in the row before',
          before?.group !== group &&
            !(canStart && isStarted) &&
            `a group can't start with the triggerType ${triggerType}`,
          !(exeCount! >= 1) && 'exeCount must be at least 1',
          external && !guideActionNames.some((name) => name === external) && `unknown action ${external}`,
        ]
          .filter(Boolean)
          .map((what) => `${file}, row ${refId}: ${what}`);
      }),
    );

/** Returns the errors in a translation, which may only change texts of existing rows. */
export function checkTranslation(
  file: string,
  changes: Readonly<Record<string, RawRow>>,
  table: Table,
  sources: readonly TableSource[],
): string[] {
  const keys = new Set(
    sources.filter((s) => s.table.name === table.name).flatMap((s) => s.rows.map((row) => value2Key(row, table.key))),
  );
  return Object.entries(changes).flatMap(([key, row]) => {
    const lost = keys.has(key) ? [] : ['the table has no row with this key'];
    const wrong = Object.keys(row).filter((name) => table.columns[name] !== 'text' || typeof row[name] !== 'string');
    return [...lost, ...wrong.map((name) => `${name} is not a translatable text`)].map(
      (what) => `${file}, row ${key}: ${what}`,
    );
  });
}
