import { ItemUtils } from '#data/item/ItemUtils';
import { view } from '#framework/view/view';
import { setListItemMiddle } from '#kit/list/fitList';
import { GuildFeastRewardUI } from '#ui/guildFeast/GuildFeastReward';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

/** What the host is thanked with, and what each dish brings. */
export class GuildFeastReward extends view(GuildFeastRewardUI) {
  protected override updateUI(): void {
    const { list1, list2 } = this.ui;
    const thanks = ItemUtils.design2itemList(GuildFeastRefMgr.it.getConfigRef().feastHostReward);
    setListItemMiddle(list1, thanks.length, 4.1);
    list1.array = thanks;
    list2.array = GuildFeastRefMgr.it.getTaskRefs();
  }
}
