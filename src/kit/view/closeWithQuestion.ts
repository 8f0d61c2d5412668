import type { BaseMediator } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonBuyConfirmDialog2 } from '../count/CommonBuyConfirmDialog2';
import { CommonUseConfirmDialog } from '../count/CommonUseConfirmDialog';
import { CommonAlertDialog } from '../dialog/CommonAlertDialog';

const QUESTIONS = [CommonAlertDialog, CommonBuyConfirmDialog2, CommonUseConfirmDialog];

/** Closes a view that is over, and with it what it is just asking her: whatever she answers, it would be refused. */
export function closeWithQuestion(view: BaseMediator): void {
  const { it } = ViewMgr;
  const top = it.getTop();
  const isAsking = QUESTIONS.some((question) => top instanceof question);
  if (top && isAsking && it.getIndexByMediator(top) === it.getIndexByMediator(view) + 1) top.destroy();
  view.destroy();
}
