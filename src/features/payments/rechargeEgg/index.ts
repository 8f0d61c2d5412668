import { PlayerProxy } from '#data/player/PlayerProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { Feature } from '#platform/Feature';
import { rechargeEggCtrl } from './badges';
import { DyRechargeEggProxy } from './DyRechargeEggProxy';

const { WELFARE_RECHARGE_EGG_LOGIN } = TEMP_DATA_KEY;

/** Opens the announcement of the egg activity after the first login of a day. */
function openWelfRechargeEggLoginView(): void {
  const runs = DyRechargeEggProxy.re.records.ids.length > 0;
  if (!runs || !OpenMgr.checkOpenId(eOpenRefId.rechargeEgg)) return;
  if (PlayerProxy.re.isTempDataOfToday(WELFARE_RECHARGE_EGG_LOGIN)) return;
  void PlayerProxy.re.sendPlayerSaveTempData(WELFARE_RECHARGE_EGG_LOGIN, `${TimerUtils.getNowZeroPoint()}`);
  ViewMgr.it.push('WelfareRechargeEggLoginView');
}

/** Activity in which the player draws an egg, which adds bonus diamonds to the next payment. */
export const rechargeEggFeature: Feature = {
  proxies: [DyRechargeEggProxy],
  ways: { [eOpenRefId.rechargeEgg]: 'WelfareRechargeEggView' },
  badges: [rechargeEggCtrl],
  popups: { rechargeEgg: openWelfRechargeEggLoginView },
};
