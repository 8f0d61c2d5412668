import { ItemUtils } from '#data/item/ItemUtils';
import { WishType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { showOwnedOfNeeded } from '#kit/look';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { WishTreeCostType } from '#protocol/net';
import { WishTreeCardDialogUI } from '#ui/wishTree/WishTreeCardDialog';
import { WishTreeUtils } from '../WishTreeUtils';
import { wish } from '../wish';

/** Dialog for a draw with a wish card, which always brings a rare piece of clothing. */
export class WishTreeCardDialog extends view(WishTreeCardDialogUI, eOpenRefId.wishTree) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ItemBc], this.updateUI);
  }

  protected override onInitUI(): void {
    const { btnCancel, btnSure } = this.ui;
    btnCancel.clickHandler = () => this.destroy();
    btnSure.clickHandler = async () => {
      const price = WishTreeUtils.cardPrice();
      if (!price || !ItemUtils.checkAndShowConsumeEnough([price])) return;
      if (await submit(btnSure, () => wish(WishType.CARD, WishTreeCostType.OnceSummon))) this.destroy();
    };
  }

  protected override updateUI(): void {
    const { imgIcon, lbCount, lbDesc } = this.ui;
    const price = WishTreeUtils.cardPrice();
    if (!price) return;
    imgIcon.skin = price.getItemIcon();
    showOwnedOfNeeded(lbCount, price.getBagCount(), price.count);
    lbDesc.text = StringUtil.format(Language.p845, price.itemName);
  }
}
