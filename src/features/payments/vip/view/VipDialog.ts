import { ItemUtils } from '#data/item/ItemUtils';
import { Markup } from '#engine/text/markup';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { VipDialogUI } from '#ui/vip/VipDialog';
import { VipProxy } from '../VipProxy';

/** Shows which VIP level unlocks a game feature early, with the privileges and the gift of that level. */
export class VipDialog extends view(VipDialogUI)<readonly [closed: string, vipLevel: number]> {
  protected override listens(): EventHandlers {
    return { [CmdCode.PlayerBc]: () => this.ui.progress.update() };
  }

  protected override onInitUI(): void {
    const { btnGo } = this.ui;
    btnGo.clickHandler = () => {
      pushView(btnGo, 'RechargeDiamondView', { data: eOpenRefId.diamondsRecharge });
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [closed, level] = this.args;
    const row = VipProxy.re.getVipRef(level)!;
    ui.imgLv.skin = PathUtil.getVipName(level);
    ui.lblFunc.text = closed;
    ui.htmlContent.html = Markup.ours(row.dec);
    ui.gift.listItem.array = ItemUtils.design2itemList(row.rewardBuy);
  }
}
