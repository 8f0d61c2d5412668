/*
 * Forwards notifications to `BeMgr` through one table of handlers, whose keys also form
 * `NOTIFICATIONS`. The id of a tap ties the log together: it is stored under a request code,
 * copied into the request, and linked to the views that follow.
 */
import type { Node } from '#engine/Node';
import type { Command, Notification } from '#framework/facade/Notification';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { BeLog } from '#framework/log/loggers';
import { EBehaviorResult } from '#framework/view/BaseMediator';
import { BeMgr } from './BeMgr';
import { BeTransVO } from './BeTransVO';

/** Views that show rewards from the server. The log links them to the tap that caused the request. */
const REWARD_VIEWS = ['DressDetailView', 'ItemRewardDialog'];
const NO_CODE = '-1';

const actions: Record<string, (body: any) => void> = {
  [VZNotifyName.SEND_BE_OPEN_CMD]({ isOpen, mediatorName, logGUId, nameList, logStayTime, ext }) {
    BeMgr.it.sendBehaviorResult(isOpen, mediatorName, logGUId, nameList, logStayTime, ext);
    // Must come after the result is logged: it deletes the view's link, and the result would then
    // get the id of the latest tap.
    if (isOpen === EBehaviorResult.CloseView) BeMgr.it.removeView(mediatorName);
  },
  [VZNotifyName.SEND_BE_CLOSE_CMD]({ target, mediatorName }) {
    bindTo(target, [mediatorName]);
  },
  [VZNotifyName.SEND_BE_NET_ADD_CMD]({ cmdCode, req, target }) {
    // Binding comes first so that the request gets the id of this tap. Without a target, an
    // earlier binding of the code is used.
    if (target) BeMgr.it.bindCode(target, cmdCode);
    const operationId = BeMgr.it.getOperationId(cmdCode);
    if (operationId) req.operationId = operationId;
    else BeLog.warn(`${cmdCode}:没有operationId`);
  },
  [VZNotifyName.SEND_BE_NET_REMOVE_CMD]({ messageId }) {
    BeMgr.it.removeCode(messageId);
  },
  [VZNotifyName.SEND_BE_NET_REWARD_CMD]({ operationId }) {
    BeMgr.it.bindViews(REWARD_VIEWS, BeTransVO.createById(operationId));
  },
  [VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD]({ target, views, cmdCode = NO_CODE }) {
    BeMgr.it.bindCode(target, cmdCode);
    bindTo(target, views);
  },
  [VZNotifyName.SEND_BE_NET_BIND_CODE_CMD]({ target, cmdCode }) {
    BeMgr.it.bindCode(target, cmdCode);
  },
};

function bindTo(target: Node, views: readonly string[]): void {
  // `getVO` finds only a tap stored under the target's own id. For a label inside a button,
  // `onClickStage` climbs to the button and returns its tap if that is at most 10 ms old;
  // otherwise it logs a new one.
  const tap = BeMgr.it.getVO(target) ?? BeMgr.it.onClickStage(target);
  if (tap) BeMgr.it.bindViews(views, BeTransVO.createById(tap.operationId));
}

/** Passes notifications about taps, requests and views to the behaviour tracker (`BeMgr`), which logs them. */
export class BeCmd implements Command {
  static readonly NAME: string = 'BeCmd';
  static readonly NOTIFICATIONS = Object.keys(actions);

  execute({ name, body }: Notification): void {
    actions[name]?.(body);
  }
}
