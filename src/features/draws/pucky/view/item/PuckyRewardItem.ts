import { ItemUtils } from '#data/item/ItemUtils';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { PuckyRewardItemUI } from '#ui/pucky/item/PuckyRewardItem';

/** Rewards in one set of mystery boxes. */
export interface PuckySet {
  readonly round: number;
  readonly rewards: readonly string[];
}

export class PuckyRewardItem extends PuckyRewardItemUI {
  set dataSource(set: PuckySet) {
    this.lbRound.text = StringUtil.format(Language.y58p, numberToChinese(set.round));
    this.listItem.array = set.rewards.flatMap((reward) => ItemUtils.design2itemList(reward).slice(0, 1));
  }
}
