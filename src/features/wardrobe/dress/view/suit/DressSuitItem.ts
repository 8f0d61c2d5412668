import { pushView } from '#kit/view/tap';
import { DressSuitItemUI } from '#ui/dress/suit/DressSuitItem';
import { DressHelper } from '../../DressHelper';
import { ClothingSuitRefMgr } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** Picture, name and stars of a suit, with a button that shows the suit's skill. */
export class DressSuitItem extends DressSuitItemUI {
  update(suit: number, stage: number, canSee = true): void {
    const row = ClothingSuitRefMgr.it.getClothingSuitRefById(suit);
    if (!row) return;
    this.lblName.text = row.name;
    DressHelper.putSuit(suit, this.boxSuit);
    DressUtil.setStarByCount(this.viewStar, row.star);
    this.btnSee.visible = canSee;
    this.btnSee.clickHandler = () => pushView(this.btnSee, 'DressSuitDetailView', [suit, stage]);
  }
}
