import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { GuildFeastFireworksUI } from '#ui/guildFeast/GuildFeastFireworks';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { GuildFeastRefMgr } from '../GuildFeastRefMgr';

/** Lets the player buy fireworks, and shows the rewards for the player and for the other guests. */
export class GuildFeastFireworks extends view(GuildFeastFireworksUI) {
  private readonly config = GuildFeastRefMgr.it.getConfigRef();
  private readonly price = ItemUtils.design2itemList(this.config.fireworksPrice)[0]!;

  protected override onInitUI(): void {
    const { btnSetOff, boxNum } = this.ui;
    boxNum.on('change', this, this.showPrice);
    btnSetOff.clickHandler = (tap: PointerEvent) => void this.setOff(tap);
  }

  protected override updateUI(): void {
    const { ui, config, price } = this;
    ui.list1.array = ItemUtils.getPreviewItem(config.fireworksReward);
    ui.list2.array = ItemUtils.getPreviewItem(config.fireworksSeeReward);
    ui.boxNum.max = Math.max(1, Math.floor(ItemUtils.getResItemNum(price.itemRefId) / price.count));
    ui.boxNum.count = 1;
    ui.imgIcon.skin = price.getItemIcon();
    this.showPrice();
  }

  private showPrice(): void {
    this.ui.lblNum.text = MathUtil.brief(this.price.count * this.ui.boxNum.count);
  }

  private async setOff(tap: PointerEvent): Promise<void> {
    const { btnSetOff, boxNum } = this.ui;
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog([this.price], tap)) return;
    if (await submit(btnSetOff, () => GuildFeastProxy.re.sendGuildFeastFirework(boxNum.count))) this.destroy();
  }
}
