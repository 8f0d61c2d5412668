import { ItemUtils } from '#data/item/ItemUtils';
import { view } from '#framework/view/view';
import { GuildFeastRewardUI } from '#ui/guildFeast/GuildFeastReward';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

/** Preview of the feast's rewards: for the host, and for eating each dish. */
export class GuildFeastReward extends view(GuildFeastRewardUI) {
  protected override updateUI(): void {
    const { list1, list2 } = this.ui;
    list1.array = ItemUtils.design2itemList(GuildFeastRefMgr.it.getConfigRef().feastHostReward);
    list2.array = GuildFeastRefMgr.it.getTaskRefs();
  }
}
