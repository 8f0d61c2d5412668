import type { CmdEnumActivityType } from '#protocol/net';
import { kitHooks } from '../hooks';

/**
 * Returns the analytics fields that name the activity of a view. If `activityId` is empty, they name the first running
 * activity of the type.
 */
export function activityLogFields(activityId: string, type: CmdEnumActivityType): { readonly f1?: string } {
  const f1 = activityId || kitHooks.activityId(type);
  return f1 ? { f1 } : {};
}
