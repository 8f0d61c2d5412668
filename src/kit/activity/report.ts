import type { CmdEnumActivityType } from '#protocol/net';
import { kitHooks } from '../hooks';

/** Which activity a view is about, as it is reported: the named one, or the first of its kind. */
export function reportOf(activityId: string, type: CmdEnumActivityType): { readonly f1?: string } {
  const f1 = activityId || kitHooks.activityId(type);
  return f1 ? { f1 } : {};
}
