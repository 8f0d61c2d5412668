import { ItemUtils } from '#data/item/ItemUtils';
import { GuildFeastRewardItemUI } from '#ui/guildFeast/GuildFeastRewardItem';
import type { Dish } from '../GuildFeastRefMgr';

/** A dish and the rewards for eating it. */
export class GuildFeastRewardItem extends GuildFeastRewardItemUI {
  set dataSource(dish: Dish) {
    this.item.dataSource = dish;
    this.lblName.text = dish.name;
    this.list.array = ItemUtils.design2itemList(dish.reward);
  }
}
