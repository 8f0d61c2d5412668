import type { BaseMediator } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { ViewName } from '#framework/view/Views';

/** By name: their code comes when the first of them is asked. */
const QUESTIONS: readonly ViewName[] = ['CommonAlertDialog', 'CommonBuyConfirmDialog2', 'CommonUseConfirmDialog'];

/** Closes a view that is over, and with it what it is just asking her: whatever she answers, it would be refused. */
export function closeWithQuestion(view: BaseMediator): void {
  const { it } = ViewMgr;
  const top = it.getTop();
  const isAsking = QUESTIONS.some((name) => top?.mediatorName === name);
  if (top && isAsking && it.getIndexByMediator(top) === it.getIndexByMediator(view) + 1) top.destroy();
  view.destroy();
}
