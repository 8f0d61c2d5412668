import type { CmdEnumActivityType } from '#protocol/net';
import { kitHooks } from '../hooks';

/** Analytics fields with a view's activity: `activityId` or, if empty, the first running activity of the type. */
export function activityLogFields(activityId: string, type: CmdEnumActivityType): { readonly f1?: string } {
  const f1 = activityId || kitHooks.activityId(type);
  return f1 ? { f1 } : {};
}
