import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DynamicActivityProxy } from '../activity/DynamicActivityProxy';
import { OpenMgr } from '../funcOpen/OpenMgr';
import { rechargeEggCtrl } from './badges';
import { DyRechargeEggProxy } from './DyRechargeEggProxy';

const { WELFARE_RECHARGE_EGG_LOGIN } = TEMP_DATA_KEY;

/** Once a day. */
function openWelfRechargeEggLoginView(): void {
  const today = `${TimerUtils.getNowZeroPoint()}`;
  const runs = DynamicActivityProxy.re.getActivityVOs(CmdEnumActivityType.rechargeEgg).length > 0;
  if (!runs || !OpenMgr.checkOpenId(eOpenRefId.rechargeEgg)) return;
  if (`${PlayerProxy.re.getTempData(WELFARE_RECHARGE_EGG_LOGIN)}` === today) return;
  void PlayerProxy.re.sendPlayerSaveTempData(WELFARE_RECHARGE_EGG_LOGIN, today);
  ViewMgr.it.push('WelfareRechargeEggLoginView');
}

export const rechargeEggFeature: Feature = {
  proxies: [DyRechargeEggProxy],
  ways: { [eOpenRefId.rechargeEgg]: 'WelfareRechargeEggView' },
  badges: [rechargeEggCtrl],
  popups: { rechargeEgg: openWelfRechargeEggLoginView },
  after: {
    [CmdCode.DyRechargeEggTake]: showAnswerReward,
    ACTIVITY_REMOVE: ({ activityType }) => {
      if (activityType === CmdEnumActivityType.rechargeEgg) RPMgr.hideBelow(rechargeEggCtrl.path);
    },
  },
};
