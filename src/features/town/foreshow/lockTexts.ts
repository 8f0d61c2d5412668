import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';
import { Language } from '#framework/Language';

/** Lock texts end with a verb, as in "达到5级后开启"; here only the condition is named. */
const VERB = 2;

/** What a function needs: a condition, and perhaps days since the server opened. */
export function lockTexts({ desc, openCondition1 }: Pick<FunctionOpenRef, 'desc' | 'openCondition1'>): {
  readonly condition: string;
  readonly days: string;
} {
  const text = desc.slice(0, -VERB);
  const at = openCondition1 ? text.indexOf(Language.w171) : -1;
  return at < 0 ? { condition: text, days: '' } : { condition: text.slice(at + 1), days: text.slice(0, at) };
}
