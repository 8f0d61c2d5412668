import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import type { CmdCode } from '#protocol/codes';

/** Reports to the analytics that a tap on this control opens or closes these views. */
export function trackTap(target: Node, ...views: string[]): void {
  AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, { target, views });
}

/** Links a tap to a later request, for the analytics. Needed if a question or an animation delays the request. */
export function trackRequest(target: Node, cmdCode: CmdCode): void {
  AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_CODE_CMD, { target, cmdCode });
}
