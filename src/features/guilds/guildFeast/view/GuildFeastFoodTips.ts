import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { ItemColor } from '#framework/enums/colours';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildFeastFoodTipsUI } from '#ui/guildFeast/GuildFeastFoodTips';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { Dish } from '../GuildFeastRefMgr';
import { showProgress } from './showProgress';

/** Details of a dish: its donations and rewards. Members can donate here, or remind the guild to donate. */
export class GuildFeastFoodTips extends view(GuildFeastFoodTipsUI)<Dish> {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.GuildFeastInfo, CmdCode.GuildFeastTaskBc, CmdCode.GuildFeastDonate], this.updateUI),
      [CmdCode.GuildFeastTaskTips]: () => {
        gameHooks.showTips(Language.m79);
        this.updateUI();
      },
    };
  }

  protected override onInitUI(): void {
    const { btnGo, btnTips, btnDonate } = this.ui;
    btnGo.clickHandler = (tap: PointerEvent) => {
      const { targetLocation, itemId } = this.args;
      if (GetWayMgr.it.pushMediatorOfIdWithoutArgs(targetLocation, tap, itemId)) this.destroy();
    };
    btnTips.clickHandler = () => void submit(btnTips, () => GuildFeastProxy.re.sendGuildFeastTaskTips(this.args.refId));
    btnDonate.clickHandler = () => pushView(btnDonate, 'GuildFeastBuySingleDialog', [this.args]);
  }

  protected override updateUI(): void {
    const { ui, args: dish } = this;
    ui.item.dataSource = dish;
    ui.lblName.text = dish.name;
    ui.lblName.color = ItemColor[dish.order] ?? ui.lblName.color;
    ui.lblDesc.text = `${dish.desc}:`;
    showProgress(ui, dish);
    ui.list.array = ItemUtils.design2itemList(dish.reward);
    const left = GuildFeastProxy.re.getGuildFeastVO().surplusTipsTimes(dish.refId);
    ui.btnTips.label = StringUtil.format(Language.feastRemind, left);
    ui.btnTips.disabled = left <= 0;
  }
}
