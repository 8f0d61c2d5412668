import { type Columns, parseRows, type Row, type Table } from '#data/ref/table';
import { NetLog } from '#framework/log/loggers';
import type { DynamicActivityVO } from './DynamicActivityVO';

/**
 * Reads a table that is part of an activity. Returns new objects, with empty values for missing cells, and skips
 * invalid rows.
 */
export const readActivityRows = <C extends Columns>(
  { refs }: Pick<DynamicActivityVO, 'refs'>,
  declaration: Table<C>,
): Row<C>[] => {
  const { name } = declaration;
  const rows = (refs[name] ?? refs[swapInitialCase(name)] ?? []).map((row) => ({ ...row }));
  return parseRows(declaration, rows, (reason) => NetLog.error(`${declaration.name}, ${reason}`));
};

/** Table names in an activity may begin with a lower-case or an upper-case letter. */
const swapInitialCase = ([first = '', ...rest]: string): string =>
  (first === first.toLowerCase() ? first.toUpperCase() : first.toLowerCase()) + rest.join('');
