import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import type { BuildingFurnitureRef } from '#features/business/building/IndustryRefs';
import { EFnId } from '#framework/enums/EFnId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { IndustryFurnitureInfoUI } from '#ui/industry/IndustryFurnitureInfo';
import { buyFurniture } from './buyFurniture';

/** Details of a piece of furniture, with a button to buy it. */
export class IndustryFurnitureInfo extends view(IndustryFurnitureInfoUI, EFnId.industry)<BuildingFurnitureRef> {
  protected override onInitUI(): void {
    this.ui.price.btnBuy.clickHandler = () => void this.buy();
  }

  private get condition(): string {
    return StringUtil.format(Language.m24, this.args.playerLevel);
  }
  private get isOldEnough(): boolean {
    return GlobalData.player.level >= this.args.playerLevel;
  }

  protected override updateUI(): void {
    const { ui, args, isOldEnough } = this;
    const { refId, slotId, name, desc, order, resUrl, attr, cost } = args;
    const isOwned = IndustryProxy.re.isFurnitureUnlock(refId);
    ui.imgOrder.skin = PathUtil.getItemQualityBg(order);
    ui.imgIcon.skin = PathUtil.getFurniture(resUrl.split(',')[0]!);
    ui.lblName.text = name;
    ui.lblDesc.text = desc;
    ui.lblSpeed.text = StringUtil.format(Language.m25, attr);
    ui.lblCondition1.text = isOwned ? '' : this.condition;
    ui.lblCondition1.color = isOldEnough ? colour.good : colour.bad;
    ui.imgUsed.visible = isOwned && IndustryProxy.re.getSlotFurnitureId(slotId) === refId;
    ui.boxBuy.visible = !isOwned;
    ui.price.show(ItemUtils.design2itemList(cost)[0] ?? null, !isOldEnough);
  }

  private async buy(): Promise<void> {
    if (!this.isOldEnough) {
      gameHooks.showTips(this.condition);
      return;
    }
    // Also close this dialog if the player can't pay: `buyFurniture` then shows where to get more money.
    const isShort = !ItemUtils.isCostEnough(this.args.cost);
    if ((await buyFurniture(this.ui.price.btnBuy, this.args)) || isShort) this.destroy();
  }
}
