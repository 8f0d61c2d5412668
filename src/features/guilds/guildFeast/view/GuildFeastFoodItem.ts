import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import { CmdGuildFeastStatus } from '#protocol/net';
import { GuildFeastFoodItemUI } from '#ui/guildFeast/GuildFeastFoodItem';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { Dish } from '../GuildFeastRefMgr';

/** Icon of a dish. During the donation stage, a tap opens its details. */
export class GuildFeastFoodItem extends GuildFeastFoodItemUI {
  private dish: Dish | null = null;

  constructor() {
    super();
    this.on('click', this, () => {
      const { status } = GuildFeastProxy.re.getGuildFeastVO();
      if (this.dish && status === CmdGuildFeastStatus.Guild_Feast_Task) pushView(this, 'GuildFeastFoodTips', this.dish);
    });
  }

  set dataSource(dish: Dish | null) {
    this.dish = dish;
    if (!dish) return;
    this.imgItem.skin = PathUtil.getItem(dish.icon);
    this.imgItemQuality.skin = PathUtil.getItemQualityBg(dish.order);
  }
}
