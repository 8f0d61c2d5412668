/**
 * A table without repeated names. Ours go by columns, whose neighbours are alike, so that few bytes are left of them. An
 * operator's file may have the number of columns, their names, then the cells row by row.
 */
export type PackedTable = Readonly<Record<string, Column>> | readonly unknown[];

/** The cells, or the first one and by how much each other is more than the one before. */
type Column = readonly unknown[] | { readonly steps: readonly unknown[] };

export const pack = (columns: readonly string[], rows: readonly object[]): PackedTable =>
  Object.fromEntries(columns.map((name) => [name, packColumn(rows.map((row) => (row as Cells)[name]))]));

type Cells = Readonly<Record<string, unknown>>;

function packColumn(cells: readonly unknown[]): Column {
  const steps = cells.map((cell, i) => (i > 0 ? stepBetween(cells[i - 1], cell) : cell));
  const isShorter = JSON.stringify(steps).length < JSON.stringify(cells).length;
  return isShorter && !steps.includes(undefined) ? { steps } : cells;
}

/** Of whole numbers, and of lists of these that are equally long. */
function stepBetween(from: unknown, to: unknown): unknown {
  if (Number.isInteger(from) && Number.isInteger(to)) {
    const step = (to as number) - (from as number);
    return (from as number) + step === to ? step : undefined;
  }
  if (!Array.isArray(from) || !Array.isArray(to) || from.length !== to.length) return undefined;
  const steps = to.map((value, i) => stepBetween(from[i], value));
  return steps.includes(undefined) ? undefined : steps;
}

export function isPacked(value: unknown): value is PackedTable {
  if (Array.isArray(value)) return isByRows(value);
  if (typeof value !== 'object' || value === null) return false;
  const lengths = Object.values(value).map((column) => (column?.steps ?? column)?.length);
  return lengths.every((length) => Number.isInteger(length) && length === lengths[0]);
}

function isByRows(value: readonly unknown[]): boolean {
  const width = value[0] as number;
  // Nobody can tell the columns of a table that was packed without a row.
  if (width === 0) return value.length === 1;
  return Number.isInteger(width) && width > 0 && value.length > width && (value.length - 1) % width === 0;
}

export function unpack(packed: PackedTable): Record<string, unknown>[] {
  const isOurs = !isList(packed);
  const names = isOurs ? Object.keys(packed) : (packed.slice(1, (packed[0] as number) + 1) as string[]);
  const columns = isOurs ? Object.values(packed).map(cellsOf) : names.map((_, at) => columnAt(packed, at));
  const rows: Record<string, unknown>[] = [];
  for (let at = 0, count = columns[0]?.length ?? 0; at < count; at++) {
    const row: Record<string, unknown> = {};
    for (let i = 0; i < names.length; i++) row[names[i]!] = columns[i]![at];
    rows.push(row);
  }
  return rows;
}

const isList = (value: unknown): value is readonly unknown[] => Array.isArray(value);

const columnAt = (byRows: readonly unknown[], at: number): unknown[] => {
  const width = byRows[0] as number;
  return byRows.slice(width + 1).filter((_, i) => i % width === at);
};

function cellsOf(column: Column): readonly unknown[] {
  if (isList(column)) return column;
  const cells = [column.steps[0]];
  for (let i = 1; i < column.steps.length; i++) cells.push(after(cells[i - 1], column.steps[i]));
  return cells;
}

const after = (from: unknown, step: unknown): unknown =>
  typeof step === 'number'
    ? (from as number) + step
    : (step as readonly unknown[]).map((one, i) => after((from as readonly unknown[])[i], one));
