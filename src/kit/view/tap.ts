import type { Node } from '#engine/Node';
import { SocketMgr } from '#framework/net/SocketMgr';
import { sendOnce } from '#framework/net/sendOnce';
import { ViewMgr } from '#framework/view/ViewMgr';
import { nameOf, type ViewRef, type With } from '#framework/view/Views';
import { bindTap } from '../dialog/bindTap';

/** A tap that opens a view, which is reported under the control; what opens by itself has none. */
export function open<V extends ViewRef>(control: Node | null | undefined, view: V, ...args: With<V>): void {
  if (control) bindTap(control, nameOf(view));
  ViewMgr.it.push(view, ...args);
}

/**
 * A tap that asks the server: reported under the control, and sent once until the answer came. Gives nothing when the
 * request was refused; the player has been told why.
 */
export function ask<T>(control: Node, send: () => Promise<T>): Promise<T | undefined> {
  return sendOnce(control, () => SocketMgr.it.tappedOn(control, send));
}
