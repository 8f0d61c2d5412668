import type { ItemVO } from '#data/item/ItemVO';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { InvestBuildingDonateViewUI } from '#ui/invest/InvestBuildingDonateView';
import { type InvestGuildPointRef, InvestRefMgr } from '../InvestRefMgr';
import { donateToStronghold } from './donateToStronghold';

interface Args {
  readonly ref: InvestGuildPointRef;
  readonly itemVO: ItemVO;
}

/** Asks how many pieces of an item to donate to a stronghold. */
export class InvestBuildingDonateView extends view(InvestBuildingDonateViewUI)<Args> {
  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: this.updateUI };
  }

  protected override onInitUI(): void {
    const { item, lblName, boxNum, btnDonate } = this.ui;
    const { ref, itemVO } = this.args;
    item.setData(itemVO);
    item.setCustomCountStr('');
    lblName.text = itemVO.itemName;
    boxNum.on('change', this, this.showScore);
    btnDonate.clickHandler = () => {
      const { count } = boxNum;
      if (count === 0) return;
      void submit(btnDonate, () => donateToStronghold(ref.pointId, itemVO.itemRefId, count));
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const { boxNum, lblHave } = this.ui;
    const has = this.args.itemVO.getBagCount();
    lblHave.text = `${Language.c81}:${has}`;
    boxNum.max = has;
    this.showScore();
  }

  private showScore(): void {
    const { personalScore = 0 } = InvestRefMgr.it.getItemDonateRef(this.args.itemVO.itemRefId) ?? {};
    this.ui.lblScore.text = `${Language.c76}+${personalScore * this.ui.boxNum.count}`;
  }
}
