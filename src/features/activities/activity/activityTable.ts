import { type Columns, type Row, readRows, type Table } from '#data/ref/table';
import { NetLog } from '#framework/log/loggers';
import type { DynamicActivityVO } from './DynamicActivityVO';

/** The rows of a table that an activity brings along. They are the caller's own: cells that are not given are empty. */
export const activityTable = <C extends Columns>(
  { refs }: Pick<DynamicActivityVO, 'refs'>,
  declaration: Table<C>,
): Row<C>[] => {
  const { name } = declaration;
  const rows = (refs[name] ?? refs[otherCase(name)] ?? []).map((row) => ({ ...row }));
  return readRows(declaration, rows, (reason) => NetLog.error(`${declaration.name}, ${reason}`));
};

/** Operators write the first letter of a table's name large or small. */
const otherCase = ([first = '', ...rest]: string): string =>
  (first === first.toLowerCase() ? first.toUpperCase() : first.toLowerCase()) + rest.join('');
