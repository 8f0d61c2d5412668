import type { FunctionOpenRef } from '#data/ref/tables/CommonRefs';
import { Language } from '#framework/Language';

/** Length of the verb at the end of each unlock text, such as "开启" (unlocks) in "达到5级后开启". The verb isn't shown. */
const VERB_LENGTH = 2;

/** Splits a game feature's unlock text into its condition and the required days since the server opened, if any. */
export function splitLockText({ desc, openCondition1 }: Pick<FunctionOpenRef, 'desc' | 'openCondition1'>): {
  readonly condition: string;
  readonly days: string;
} {
  const text = desc.slice(0, -VERB_LENGTH);
  const at = openCondition1 ? text.indexOf(Language.w171) : -1;
  return at < 0 ? { condition: text, days: '' } : { condition: text.slice(at + 1), days: text.slice(0, at) };
}
