/** Compact form of a table: the number of columns, their names, then the cells row by row. */
export type PackedTable = readonly unknown[];

export function pack(columns: readonly string[], rows: readonly object[]): PackedTable {
  const cells = rows.flatMap((row) => columns.map((name) => (row as Record<string, unknown>)[name]));
  return [columns.length, ...columns, ...cells];
}

export function isPackedTable(value: unknown): value is PackedTable {
  if (!Array.isArray(value)) return false;
  const width = value[0];
  // A table without rows may be packed as [0], without column names.
  if (width === 0) return value.length === 1;
  return Number.isInteger(width) && width > 0 && value.length > width && (value.length - 1) % width === 0;
}

/** Converts a packed table back to rows. Inverse of `pack`. */
export function unpack(packed: PackedTable): Record<string, unknown>[] {
  const width = packed[0] as number;
  const names = packed.slice(1, width + 1) as string[];
  const rows: Record<string, unknown>[] = [];
  for (let start = width + 1; start < packed.length; start += width) {
    const row: Record<string, unknown> = {};
    for (let i = 0; i < width; i++) row[names[i]!] = packed[start + i];
    rows.push(row);
  }
  return rows;
}
