import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefValue } from '#data/ref/constants';
import { gameHooks } from '#framework/hooks';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import { ActivityProxy } from './ActivityProxy';
import { MonthlyCardPushRefMgr } from './MonthCardRefs';

const PRIORITY = 100;

/** Filled by the first-charge activity, which is offered at two points of the story. */
export const firstCharge = {
  offer(_tier: 'six' | 'eighteen'): void {},
};

const isConditionMet = (key: string, stageRefId: number): boolean => {
  const text = getConstantRefValue(key);
  return text !== '' && Number(JSON.parse(text).condition) === stageRefId;
};

/** Offers a card, if she has none and may be asked again. */
async function openMonthCardPush(type: number): Promise<void> {
  const answer = await ActivityProxy.re.openMonthCardPush(type);
  if (!answer || gameHooks.hideRecharge()) return;
  if (answer.operationId) BeMgr.it.bindView('MonthCardDialog', BeTransVO.createById(answer.operationId));
  DialogViewManager.ins().pushWithPriority(PRIORITY, 'MonthCardDialog', type);
}

/** To somebody who comes in and whose card has run out. */
export async function pushMonthCardLogin(): Promise<void> {
  for (const type of GlobalData.player.vo.expireMonthCard) await openMonthCardPush(type);
}

/** At the end of a stage of the story. The first of the two other offers is for sale only. */
export async function onPassLevel(stageRefId: number): Promise<void> {
  if (isConditionMet('FIRST_CHARGE_SHOW', stageRefId) && !gameHooks.hideRecharge()) firstCharge.offer('six');
  if (isConditionMet('FIRST_CHARGE_SHOW2', stageRefId)) firstCharge.offer('eighteen');
  const due = MonthlyCardPushRefMgr.it.getMonthlyCardPushRef().filter(({ passStage }) => passStage === stageRefId);
  for (const { refId } of due) await openMonthCardPush(refId);
}
