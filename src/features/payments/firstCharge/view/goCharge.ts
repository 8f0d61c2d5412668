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

const SILVER = 0;
/** While operators compare what players like better, only this group is led to the cards. */
const FOR_CARDS = 1;

/** To the cards, which bring most; who can't have them yet buys diamonds. */
export function goCharge(from: string, tap: PointerEvent): void {
  const { dyOneYuanBuy, diamondsRecharge } = eOpenRefId;
  const { firstRechargeTypeCode: test, testConfigCode } = ABTestMgr;
  const getsCards = !testConfigCode.has(test) || ABTestMgr.getTestCodeValue(test) === FOR_CARDS;
  if (getsCards && OpenMgr.checkOpenId(dyOneYuanBuy))
    GetWayMgr.it.pushMediatorOfId(eGetWayType.Monthly_Card, [from, SILVER], tap);
  else if (OpenMgr.checkOpenId(diamondsRecharge)) kitHooks.showRecharge(diamondsRecharge);
  else {
    GameLog.error(`未配置功能开启,id:${dyOneYuanBuy}`);
    gameHooks.showTips(Language.p4);
  }
}
