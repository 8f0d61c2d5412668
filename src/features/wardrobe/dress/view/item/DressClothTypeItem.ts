import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { DressClothTypeItemUI } from '#ui/dress/item/DressClothTypeItem';
import { DressProxy, SUITS_TAB } from '../../DressProxy';
import { type ClothingParentType, ClothingTypeRefMgr } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.DRESS_MAIN_VIEW_CLICK_CLOTH_TYPE]: readonly [parentType: number, showsBest: boolean];
  }
}

/** Tab of the dressing room for a type of clothes, or for the suits. */
export class DressClothTypeItem extends DressClothTypeItemUI {
  private type = 0;
  private showsBest = false;

  constructor() {
    super();
    this.on('click', this, () => {
      if (this.type === SUITS_TAB) AppFacade.it.sendNotification(NotifyName.DRESS_MAIN_VIEW_CLICK_CLOTH_SUIT);
      else AppFacade.it.eventAll(NotifyName.DRESS_MAIN_VIEW_CLICK_CLOTH_TYPE, [this.type, this.showsBest]);
    });
  }

  setData({ refId, name }: ClothingParentType, showsBest: boolean): void {
    const isSuits = refId === SUITS_TAB;
    const proxy = DressProxy.re;
    const parentOf = (type: number): number | undefined =>
      ClothingTypeRefMgr.it.getClothingTypeRefById(type)?.parentTypeRefId;
    this.type = refId;
    this.showsBest = showsBest;
    this.imgIcon.skin = isSuits ? 'ui/dress/dress_icon_09.png' : DressUtil.getClothTypeSkin(refId);
    this.txtName.text = isSuits ? Language.p318 : (Language.ClothTypeName[refId - 1] ?? name);
    this.gray = isSuits ? proxy.getAllOwnedSuitNum() === 0 : proxy.getMyClothesByType(refId).length === 0;
    this.imgNew.visible = !isSuits && proxy.checkTypeHasNewClothes(refId);
    this.imgBest.visible =
      !isSuits && showsBest && proxy.getBestList()[0].some(({ typeRefId }) => parentOf(typeRefId) === refId);
  }
}
