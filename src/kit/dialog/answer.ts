import { type Callback, call } from '#engine/Handler';
import type { Node } from '#engine/Node';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { trackTap } from './trackTap';

/** Closes a dialog and then calls `handler`, which may open the next view. Analytics: reports the tap on the button. */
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
