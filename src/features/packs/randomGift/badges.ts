import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { StochasticRechargeProxy } from './StochasticRechargeProxy';

const { StochasticRechargeInfo, StochasticRechargeReward, StochasticRechargeBc, PlayerAppendInfoSave } = CmdCode;

export const RPStochasticRechargeCtrl = badges({
  fnId: eOpenRefId.StochasticRecharge,
  on: [StochasticRechargeInfo, StochasticRechargeReward, StochasticRechargeBc, PlayerAppendInfoSave, 'ACTIVITY_REMOVE'],
  lights: {
    [RPPathMgr.Other]: () => StochasticRechargeProxy.re.isNews,
    [RPPathMgr.ComBtn]: () => {
      const { re } = StochasticRechargeProxy;
      const gift = re.getRef();
      return gift !== undefined && re.isCanReward(gift.refId);
    },
  },
});
