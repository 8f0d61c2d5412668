import type { BaseMediator } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { ViewName } from '#framework/view/Views';

/** Whether, how many, and whom she sends. By name: their code comes when the first of them is asked. */
const QUESTIONS: readonly ViewName[] = [
  'CommonAlertDialog',
  'CommonBuyConfirmDialog2',
  'CommonUseConfirmDialog',
  'TalentAppointmentDispatchDialog',
  'StallDispatchDialog',
];

/** Closes what a view is just asking her, once that is over: whatever she answers, it would be refused. */
export function closeQuestion(view: BaseMediator): void {
  const { it } = ViewMgr;
  const top = it.getTop();
  const isAsking = QUESTIONS.some((name) => top?.mediatorName === name);
  if (top && isAsking && it.getIndexByMediator(top) === it.getIndexByMediator(view) + 1) top.destroy();
}

/** The same where the whole view is over. */
export function closeWithQuestion(view: BaseMediator): void {
  closeQuestion(view);
  view.destroy();
}
