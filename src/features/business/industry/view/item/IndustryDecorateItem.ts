/*
 * Shows one piece of furniture as in use, owned, for sale or locked by level, and offers the
 * matching action. Setting `dataSource` stores the piece and calls `update`, which derives the
 * state afresh from the proxy and the player's level. The buttons and taps act on the stored
 * piece, so a reused row acts on its latest one.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { canBuyFurniture } from '#features/business/building/chances';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import type { BuildingFurnitureRef } from '#features/business/building/IndustryRefs';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView, submit } from '#kit/view/tap';
import { IndustryDecorateItemUI } from '#ui/industry/item/IndustryDecorateItem';
import { buyFurniture } from '../buyFurniture';

/** Piece of furniture in the list of a slot. The first tap previews it in the room, the second opens its details. */
export class IndustryDecorateItem extends IndustryDecorateItemUI {
  private piece: BuildingFurnitureRef | null = null;

  constructor() {
    super();
    this.imgBg.mouseEnabled = true;
    this.imgBg.on('click', this, this.look);
    // `piece` is read at the time of the tap and not when the handler is created, because the
    // constructor runs before `dataSource` is set.
    this.btnUse.clickHandler = () => {
      const { slotId, refId } = this.piece!;
      void submit(this.btnUse, () => IndustryProxy.re.sendBuildingFurnitureSet(slotId, refId));
    };
    this.price.btnBuy.clickHandler = () => void buyFurniture(this.price.btnBuy, this.piece!);
  }

  set dataSource(piece: BuildingFurnitureRef) {
    this.piece = piece;
    this.update();
  }

  /**
   * Needs a piece to be set. Can be called again for the same piece when ownership, the slot or
   * the level has changed.
   */
  update(): void {
    const { refId, slotId, icon, name, attr, playerLevel, cost } = this.piece!;
    const isOwned = IndustryProxy.re.isFurnitureUnlock(refId);
    const isUsed = isOwned && IndustryProxy.re.getSlotFurnitureId(slotId) === refId;
    // For an unowned piece that needs level 8, a player at level 5 sees the level text, and one at
    // level 8 sees the price.
    const isForSale = !isOwned && GlobalData.player.level >= playerLevel;
    this.imgIcon.skin = PathUtil.getFurnitureIcon(icon);
    this.lblName.text = name;
    this.lblScore.text = StringUtil.format(Language.m15, attr);
    this.imgLock.visible = !isOwned;
    this.btnUse.visible = isOwned && !isUsed;
    this.imgUsed.visible = isUsed;
    this.price.visible = isForSale;
    // Only the first entry of the cost is displayed; an empty cost gives null.
    if (isForSale) this.price.show(ItemUtils.design2itemList(cost)[0] ?? null);
    this.lblDesc.text = isOwned || isForSale ? '' : StringUtil.format(Language.m24, playerLevel);
    RPMgr.setIcon(!isOwned && canBuyFurniture(this.piece!), this);
  }

  set selected(on: boolean) {
    this.setSelected(on);
  }

  setSelected(on: boolean): void {
    this.imgSelect.visible = on;
  }

  private look(): void {
    const { piece, imgSelect } = this;
    if (!piece) return;
    // The selection mark doubles as the state that tells a first tap from a second. This method
    // doesn't set it; that happens through `selected`.
    if (imgSelect.visible) pushView(this, 'IndustryFurnitureInfo', piece);
    else AppFacade.it.sendNotification(NotifyName.IndustryFurniturePreview, piece.refId);
  }
}
