import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { UIHelper } from '#kit/UIHelper';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { RPForeshowCtrl } from './badges';
import { FuncForeshowProxy } from './FuncForeshowProxy';

export const foreshowFeature: Feature = {
  proxies: [FuncForeshowProxy],
  ways: { [eOpenRefId.foreshow]: 'FuncForeshowDialog' },
  badges: [RPForeshowCtrl],
  login: { [CmdCode.FuncForeShowInfo]: { send: () => FuncForeshowProxy.re.sendFuncForeShowInfo() } },
  after: {
    [NotifyName.FUC_OPEN_NEW](ids) {
      if (ids.includes(eOpenRefId.foreshow)) void FuncForeshowProxy.re.sendFuncForeShowInfo();
    },
    [CmdCode.FuncForeShowReward]: ({ reward }) => UIHelper.showTipsItemRewards(ItemUtils.server2itemList(reward)),
  },
};
