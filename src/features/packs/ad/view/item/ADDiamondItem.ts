import { ItemUtils } from '#data/item/ItemUtils';
import type { PointerEvent } from '#engine/Stage';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { ADDiamondItemUI } from '#ui/ad/item/ADDiamondItem';
import { ADProxy } from '../../ADProxy';
import { ADRewardRefMgr } from '../../ADRewardRefMgr';

const { ADDiamond } = ADProxy;

/** Offers diamonds for watching a rewarded video. Hidden if no video is left for today. */
export class ADDiamondItem extends ADDiamondItemUI {
  constructor() {
    super();
    this.btnWatch.clickHandler = (tap: PointerEvent) => void ADProxy.re.watchAD(ADDiamond, undefined, tap);
    this.timerLoop(Second, this.update);
    this.update();
  }

  private update(): void {
    this.visible = ADProxy.re.hasAD(ADDiamond);
    if (!this.visible) return;
    const wait = ADProxy.re.getADCoolDown(ADDiamond);
    const [reward] = ItemUtils.design2itemList(ADRewardRefMgr.it.getADRewardRefById(ADDiamond)?.reward);
    this.txtMsg.text = wait > 0 ? `${wait}${Language.p155}` : `${reward?.count ?? 0}${Language.p128}`;
    this.btnWatch.gray = wait > 0;
  }
}
