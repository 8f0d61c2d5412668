import type { PointerEvent } from '#engine/Stage';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { kitHooks } from '#kit/hooks';
import { ABTestMgr } from '#platform/abtest/ABTestMgr';

const SILVER_TAB = 0;
/** A/B test group whose players see the month cards. All other groups see the diamond shop. */
const CARDS_GROUP = 1;

/** Opens the month cards or, if they are locked or the player's A/B test group doesn't see them, the diamond shop. */
export function openPurchaseView(from: string, tap: PointerEvent): void {
  const { dyOneYuanBuy, diamondsRecharge } = eOpenRefId;
  const { firstRechargeTypeCode: test, testConfigCode } = ABTestMgr;
  const getsCards = !testConfigCode.has(test) || ABTestMgr.getTestCodeValue(test) === CARDS_GROUP;
  if (getsCards && OpenMgr.checkOpenId(dyOneYuanBuy))
    GetWayMgr.it.pushMediatorOfId(eGetWayType.Monthly_Card, [from, SILVER_TAB], tap);
  else if (OpenMgr.checkOpenId(diamondsRecharge)) kitHooks.showRecharge(diamondsRecharge);
  else {
    GameLog.error(`未配置功能开启,id:${dyOneYuanBuy}`);
    gameHooks.showTips(Language.p4);
  }
}
