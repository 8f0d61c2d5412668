/*
 * Draws the offer for the shop whose id is the view's argument, and binds the purchase to its
 * button. `previewCatLevel` turns the player's food into a level, which decides the income and
 * rewards shown. New product data redraws the offer, and the arrival of a cat closes it.
 */
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindPurchaseButton } from '#kit/view/pack';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { LuckyCatUnlockUI } from '#ui/luckyCat/LuckyCatUnlock';
import { LuckyCatProxy } from '../LuckyCatProxy';
import { LuckyCatRefMgr } from '../LuckyCatRefMgr';
import { previewCatLevel } from '../LuckyCatRules';

/** Offers a lucky cat for a shop, with the level and rewards that the player's food is enough for. */
export class LuckyCatUnlock extends view(LuckyCatUnlockUI)<number> {
  protected override listens(): EventHandlers {
    return { ...onAny([CmdCode.BuildingCatActiveBc], this.destroy), ...onAny([CmdCode.ProductInfo], this.updateUI) };
  }

  protected override updateUI(): void {
    const { ui, args: building } = this;
    // Covers a cat that is already there when the view is drawn, without waiting for a message.
    if (LuckyCatProxy.re.isBuyLuckyCat(building)) {
      this.destroy();
      return;
    }
    const { levelItemId, productId, accReward } = LuckyCatRefMgr.it.getBuildingCatRef(building)!;
    const levels = LuckyCatRefMgr.it.getCatLevelRefs();
    // The preview is at least 1, so with a filled table `reached` is never empty and `at(-1)`
    // below exists. A preview of 3 keeps the rows of levels 1 to 3.
    const reached = levels.slice(0, previewCatLevel(levels, ItemProxy.re.getCount(levelItemId)));
    const { level, makeMoneySpeed } = reached.at(-1)!;
    const rewards: ItemVO[] = [];
    // Adds up the rewards of all levels passed on the way, not just those of the last one.
    for (const { reward } of reached) ItemUtils.addItem(rewards, ItemUtils.design2itemList(reward));
    ui.imgCat.skin = `ui/luckyCat/cat${building}.png`;
    ui.lblName.text = Language.catNames[building - 1]!;
    ui.lblDesc.text = StringUtil.format(Language.m88, BuildingRefMgr.it.getBuildingRefById(building)!.name);
    ui.lblEffect.text = StringUtil.format(Language.m90, makeMoneySpeed);
    ui.lblReach.text = StringUtil.format(Language.m77, level);
    ui.listGift.array = ItemUtils.design2itemList(accReward);
    ui.listReward.array = rewards;
    const cat = { product: productId, payType: CmdPayType.buildingCat, refId: building };
    bindPurchaseButton(ui.btnBuy, cat, { vip: ui.lblVip });
  }
}
