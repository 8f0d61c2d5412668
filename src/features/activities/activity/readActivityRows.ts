import { type Columns, parseRows, type Row, type Table } from '#data/ref/table';
import { NetLog } from '#framework/log/loggers';
import type { DynamicActivityVO } from './DynamicActivityVO';

/** Reads the rows of an activity's design table. Fills missing cells, skips invalid rows, and returns new objects. */
export const readActivityRows = <C extends Columns>(
  { refs }: Pick<DynamicActivityVO, 'refs'>,
  declaration: Table<C>,
): Row<C>[] => {
  const { name } = declaration;
  const rows = (refs[name] ?? refs[swapInitialCase(name)] ?? []).map((row) => ({ ...row }));
  return parseRows(declaration, rows, (reason) => NetLog.error(`${declaration.name}, ${reason}`));
};

/**
 * Changes the case of the first letter, because the table names in an activity may begin with a lower-case or an
 * upper-case letter.
 */
const swapInitialCase = ([first = '', ...rest]: string): string =>
  (first === first.toLowerCase() ? first.toUpperCase() : first.toLowerCase()) + rest.join('');
