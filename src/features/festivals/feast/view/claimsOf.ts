import { goalClaims } from '#features/activities/activity/goalClaims';
import { StringUtil } from '#framework/util/StringUtil';
import type { FeastProxy } from '../FeastProxy';
import { goalOf } from '../FeastRules';

type Reached = Pick<Parameters<typeof goalClaims<number>>[1], 'now' | 'taken' | 'hint' | 'take'>;

/** Goals of the feast, as rows for a list; `title` names one by its count. */
export const claimsOf = (rows: ReturnType<FeastProxy['getFeastRefs']>, title: string, reached: Reached) =>
  goalClaims(
    rows.map((row) => ({ ...goalOf(row), label: StringUtil.format(title, row.count) })),
    reached,
  );
