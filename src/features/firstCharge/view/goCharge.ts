import type { PointerEvent } from '#engine/Stage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { GameLog } from '#framework/log/loggers';
import { kitHooks } from '#kit/hooks';
import { OpenMgr } from '../../funcOpen/OpenMgr';

const SILVER = 0;

/** To the cards, which bring most; who can't have them yet buys diamonds. */
export function goCharge(from: string, tap: PointerEvent): void {
  const { dyOneYuanBuy, diamondsRecharge } = eOpenRefId;
  if (OpenMgr.checkOpenId(dyOneYuanBuy)) GetWayMgr.it.pushMediatorOfId(eGetWayType.Monthly_Card, [from, SILVER], tap);
  else if (OpenMgr.checkOpenId(diamondsRecharge)) kitHooks.showRecharge(diamondsRecharge);
  else {
    GameLog.error(`未配置功能开启,id:${dyOneYuanBuy}`);
    gameHooks.showTips(Language.p4);
  }
}
