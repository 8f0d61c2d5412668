import { goalClaims } from '#features/activities/activity/goalClaims';
import { StringUtil } from '#framework/util/StringUtil';
import { FeastProxy } from '../FeastProxy';
import { goalOf } from '../FeastRules';

type Reached = Pick<Parameters<typeof goalClaims<number>>[1], 'now' | 'taken' | 'hint' | 'take'>;

/** Goals of the feast, as rows for a list; `title` names one by its count. What she hasn't reached by its end is over. */
export function claimsOf(rows: ReturnType<FeastProxy['getFeastRefs']>, title: string, { hint, ...reached }: Reached) {
  const isOver = FeastProxy.re.getTime() <= 0;
  return goalClaims(
    rows.map((row) => ({ ...goalOf(row), label: StringUtil.format(title, row.count) })),
    { ...reached, ...(isOver ? { isOver } : hint && { hint }) },
  );
}
