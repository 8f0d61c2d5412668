import { type Callback, call } from '#engine/Handler';
import type { Node } from '#engine/Node';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { trackTap } from './trackTap';

/**
 * Handles the player's answer in a dialog: closes the dialog, then calls the `handler` of the tapped button. If
 * `button` is given, reports the tap to the analytics.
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
