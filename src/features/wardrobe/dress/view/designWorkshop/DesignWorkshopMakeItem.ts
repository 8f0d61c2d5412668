import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DesignWorkshopMakeItemUI } from '#ui/dress/designWorkshop/DesignWorkshopMakeItem';
import { DesignWorkshopProxy } from '../../DesignWorkshopProxy';
import type { WorkshopPiece } from '../../DesignWorkshoRefMgr';
import { DressHelper } from '../../DressHelper';

/** Piece of a workshop suit: finished, next to be made, or locked. */
export class DesignWorkshopMakeItem extends DesignWorkshopMakeItemUI {
  set dataSource(row: WorkshopPiece) {
    const info = DesignWorkshopProxy.re.getInfoById(row.suitRefId);
    const [piece] = ItemUtils.design2itemList(row.reward);
    if (!piece) return;
    const isMade = !!info?.isAlreadyMake(row.refId);
    const isTurn = !!info?.isUnlock(row.refId);
    this.txtName.text = piece.itemName;
    DressHelper.putClothes(piece.itemRefId, this.boxClothes);
    this.boxClothes.gray = !isTurn;
    this.imgDone.visible = isMade;
    this.imgLock.visible = !isTurn;
    RPMgr.setIcon(!isMade && !!info?.isCanMake(row.refId), this);
  }

  set selected(on: boolean) {
    this.setSelected(on);
  }

  setSelected(on: boolean): void {
    this.imgSelect.skin = on ? 'ui/kit/cardOn.png' : 'ui/kit/card.png';
  }
}
