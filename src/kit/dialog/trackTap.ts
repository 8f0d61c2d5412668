import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import type { CmdCode } from '#protocol/codes';

/** Analytics: reports which views a tap on the control opens, or answers. */
export function trackTap(target: Node, ...views: string[]): void {
  AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, { target, views });
}

/** Analytics: reports which request a tap on the control leads to, if a question or an animation comes first. */
export function trackRequest(target: Node, cmdCode: CmdCode): void {
  AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_CODE_CMD, { target, cmdCode });
}
