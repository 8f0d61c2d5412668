import { goalClaims } from '#features/activities/activity/goalClaims';
import { StringUtil } from '#framework/util/StringUtil';
import { FeastProxy } from '../FeastProxy';
import { createFeastGoal } from '../FeastRules';

type Reached = Pick<Parameters<typeof goalClaims<number>>[1], 'now' | 'taken' | 'hint' | 'take'>;

/** Creates list rows for the feast's goals. `title` has a placeholder for the number that a goal requires. */
export function feastGoalRows(
  rows: ReturnType<FeastProxy['getFeastRefs']>,
  title: string,
  { hint, ...reached }: Reached,
) {
  const isOver = FeastProxy.re.getTime() <= 0;
  return goalClaims(
    rows.map((row) => ({ ...createFeastGoal(row), label: StringUtil.format(title, row.count) })),
    { ...reached, ...(isOver ? { isOver } : hint && { hint }) },
  );
}
