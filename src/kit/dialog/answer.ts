import { type Callback, call } from '#engine/Handler';
import type { Node } from '#engine/Node';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { trackTap } from './trackTap';

/**
 * Closes a dialog, then calls `handler`, which may open the next view. If a `button` is given, reports the tap on it to
 * the analytics.
 */
export function answer(
  button: Node | undefined,
  dialog: BaseMediator,
  handler: Callback | null | undefined,
  ...values: unknown[]
): void {
  if (button) trackTap(button, dialog.mediatorName);
  dialog.destroy();
  call(handler, ...values);
}
