/*
 * Fills one row of the dialog with a title and rewards, and makes it as high as its rewards need.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { showCentred } from '#kit/list/fitList';
import type { RetrieveVO } from '#protocol/net';
import { RewardRecoveryItemUI } from '#ui/rewardRecovery/item/RewardRecoveryItem';
import { RetrieveRefMgr } from '../../RewardRecoveryProxy';
import { RewardRecoveryUtils } from '../../RewardRecoveryUtils';

/** List entry with the rewards that the player has missed in one game feature. */
export class RewardRecoveryItem extends RewardRecoveryItemUI {
  setData({ refId, rewards }: RetrieveVO): void {
    // The refId is the kind of reward. Its row leads to a game feature, whose name becomes the
    // title. If no name is found, the title is empty.
    const fnId = RetrieveRefMgr.it.getRetrieveRef(refId)?.funcOpenId ?? 0;
    this.lblName.text = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? '';
    const items = ItemUtils.server2itemList(rewards);
    showCentred(this.listReward, items, RewardRecoveryUtils.REWARD_LINE_COUNT);
    // Both heights have to change together. They follow from the number of converted items, which
    // are the ones on display.
    this.height = this.img.height = RewardRecoveryUtils.calcRewardRecoveryItemHeight(items.length);
  }
}
