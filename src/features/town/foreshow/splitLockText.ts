import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';
import { Language } from '#framework/Language';

/** Length of the verb that ends each lock text, such as "开启" in "达到5级后开启". It is cut off. */
const VERB_LENGTH = 2;

/** Splits a function's lock text into its condition and, if there is one, the day of the server on which it opens. */
export function splitLockText({ desc, openCondition1 }: Pick<FunctionOpenRef, 'desc' | 'openCondition1'>): {
  readonly condition: string;
  readonly days: string;
} {
  const text = desc.slice(0, -VERB_LENGTH);
  const at = openCondition1 ? text.indexOf(Language.w171) : -1;
  return at < 0 ? { condition: text, days: '' } : { condition: text.slice(at + 1), days: text.slice(0, at) };
}
