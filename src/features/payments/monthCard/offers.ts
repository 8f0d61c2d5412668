import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefValue } from '#data/ref/constants';
import { gameHooks } from '#framework/hooks';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { BeTransVO } from '#platform/behaviour/BeTransVO';
import { ActivityProxy } from './ActivityProxy';
import { MonthlyCardPushRefMgr } from './MonthCardRefs';

const PRIORITY = 100;

/** Opens the offer for first payments. Set in `firstCharge/index.ts`, to avoid a circular import. */
export const firstChargeHooks = {
  offer(_tier: 'six' | 'eighteen'): void {},
};

const isConditionMet = (key: string, stageRefId: number): boolean => {
  const text = getConstantRefValue(key);
  return text !== '' && Number(JSON.parse(text).condition) === stageRefId;
};

/**
 * Offers a month card in a dialog, if the player doesn't have the card and the maximum number of offers isn't reached.
 */
async function openMonthCardPush(type: number): Promise<void> {
  const answer = await ActivityProxy.re.openMonthCardPush(type);
  if (!answer || gameHooks.hideRecharge()) return;
  if (answer.operationId) BeMgr.it.bindView('MonthCardDialog', BeTransVO.createById(answer.operationId));
  DialogViewManager.ins().pushWithPriority(PRIORITY, 'MonthCardDialog', type);
}

/** Offers the player's expired month cards again after the login. */
export async function pushMonthCardLogin(): Promise<void> {
  for (const type of GlobalData.player.vo.expireMonthCard) await openMonthCardPush(type);
}

/** Opens the offers that are due after a story stage. The first-payment offer for 18 yuan ignores `hideRecharge`. */
export async function onPassLevel(stageRefId: number): Promise<void> {
  if (isConditionMet('FIRST_CHARGE_SHOW', stageRefId) && !gameHooks.hideRecharge()) firstChargeHooks.offer('six');
  if (isConditionMet('FIRST_CHARGE_SHOW2', stageRefId)) firstChargeHooks.offer('eighteen');
  const due = MonthlyCardPushRefMgr.it.getMonthlyCardPushRef().filter(({ passStage }) => passStage === stageRefId);
  for (const { refId } of due) await openMonthCardPush(refId);
}
