import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { pushView } from '#kit/view/tap';
import { CmdGuildFeastStatus } from '#protocol/net';
import { GuildFeastRaiseItemUI } from '#ui/guildFeast/GuildFeastRaiseItem';
import { RPGuildFeastCtrl } from '../badges';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { Dish } from '../GuildFeastRefMgr';
import { showProgress } from './showProgress';

/** A dish with the progress of its donations, and a button to donate. */
export class GuildFeastRaiseItem extends GuildFeastRaiseItemUI {
  set dataSource(dish: Dish) {
    const { re } = GuildFeastProxy;
    this.lblDishName.text = dish.name;
    this.lblDesc.text = dish.desc;
    this.item.dataSource = dish;
    this.lblTips.visible = false;
    showProgress(this, dish);
    this.imgComplete.visible = re.isUnlockEnjoy(dish.refId);
    this.btnDonate.visible = re.getGuildFeastVO().status === CmdGuildFeastStatus.Guild_Feast_Task;
    this.btnDonate.gray = ItemUtils.getResItemNum(dish.itemId) === 0;
    this.btnDonate.clickHandler = () => pushView(this.btnDonate, 'GuildFeastBuySingleDialog', [dish]);
    RPMgr.setNode(this.btnDonate, RPGuildFeastCtrl.path(dish.refId));
  }
}
