import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { BigFourMainUI } from '#ui/bigFour/BigFourMain';
import { BigFourTalentExchangeRefMgr } from '../BigFourRefs';
import { bigFourCtrl } from '../badges';

/** Buttons for the two pages of `BigFourView`, each with the player's tokens to exchange there. */
export class BigFourMain extends BigFourMainUI {
  constructor() {
    super();
    for (const { button, type, fnId } of this.pages) {
      button.on('click', this, () => {
        if (OpenMgr.checkTipsOpen(fnId)) pushView(button, 'BigFourView', [type]);
      });
      RPMgr.setNode(button, bigFourCtrl[type].path());
    }
    AppFacade.it.listen(this, { [CmdCode.ItemBc]: this.update });
    this.update();
  }

  private get pages() {
    const { btn1, img1, lbl1, lbLock1, btn2, img2, lbl2, lbLock2 } = this;
    return [
      { button: btn1, icon: img1, count: lbl1, lock: lbLock1, type: 2, fnId: eOpenRefId.bigFour1 },
      { button: btn2, icon: img2, count: lbl2, lock: lbLock2, type: 1, fnId: eOpenRefId.bigFour },
    ] as const;
  }

  update(): void {
    for (const { icon, count, lock, type, fnId } of this.pages) {
      const [row] = BigFourTalentExchangeRefMgr.it.getAllRefs(type);
      const [token] = ItemUtils.design2itemList(row?.cost);
      icon.skin = token?.getItemIcon() ?? '';
      count.text = token?.getBriefBagCount() ?? '';
      lock.text = OpenMgr.checkOpen(fnId);
    }
  }
}
