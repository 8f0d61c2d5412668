import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import type { CmdCode } from '#protocol/codes';

/** Records that a tap on the control leads to these views, or was an answer in them. */
export function trackTap(target: Node, ...views: string[]): void {
  AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, { target, views });
}

/** Records what a tap on the control will send, once she has answered a question or played for it. */
export function bindRequest(target: Node, cmdCode: CmdCode): void {
  AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_CODE_CMD, { target, cmdCode });
}
