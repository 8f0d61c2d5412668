import { type Callback, call } from '#engine/Handler';
import type { Node } from '#engine/Node';
import type { BaseMediator } from '#framework/view/BaseMediator';
import { trackTap } from './trackTap';

/** A tap on the button answers a dialog, which closes first, so that the answer may open the next view. */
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
