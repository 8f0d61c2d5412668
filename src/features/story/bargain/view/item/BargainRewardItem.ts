import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { showCentred } from '#kit/list/fitList';
import type { CmdBargainFastFinishReward } from '#protocol/net';
import { BargainRewardItemUI } from '#ui/bargain/item/BargainRewardItem';

const PER_ROW = 5;

/** Rewards for one run of a deal, when the player finishes the deal several times at once. */
export class BargainRewardItem extends BargainRewardItemUI {
  update({ reward, starReward }: CmdBargainFastFinishReward, run: number): void {
    const items: ItemVO[] = [];
    ItemUtils.addItem(items, ItemUtils.server2itemList([...reward, ...starReward]));
    this.lbTitle.text = `${StringUtil.format(Language.p255, run)}:`;
    showCentred(this.listItem, items, PER_ROW);
  }
}
