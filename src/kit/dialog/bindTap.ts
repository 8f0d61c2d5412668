import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { VZNotifyName } from '#framework/facade/VZNotifyName';

/** Records that a tap on the control leads to these views, or was an answer in them. */
export function bindTap(target: Node, ...views: string[]): void {
  AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, { target, views });
}
