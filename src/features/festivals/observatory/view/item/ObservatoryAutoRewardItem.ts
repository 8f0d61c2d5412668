import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { CmdObservatoryStageQuickReward } from '#protocol/net';
import { ObservatoryAutoRewardItemUI } from '#ui/observatory/item/ObservatoryAutoRewardItem';
import { ObservatoryProxy } from '../../ObservatoryProxy';
import { ObservatoryUtils } from '../../ObservatoryUtils';

/** Rewards of one quick attempt. */
export class ObservatoryAutoRewardItem extends ObservatoryAutoRewardItemUI {
  set dataSource(won: CmdObservatoryStageQuickReward) {
    const { curActivityId, getRefMgr } = ObservatoryProxy.re;
    this.lblCount.text = StringUtil.format(Language.m100, won.count);
    this.list.array = ItemUtils.server2itemList(won.reward);
    ObservatoryUtils.setLabelColor6(getRefMgr(curActivityId ?? '')?.getConfigRef().type ?? 0, this.lblCount);
  }
}
