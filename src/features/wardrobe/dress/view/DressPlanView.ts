import { getConstantRefNumber } from '#data/ref/constants';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import type { CmdCustomizeInfo } from '#protocol/net';
import { DressPlanViewUI } from '#ui/dress/DressPlanView';
import { DressProxy } from '../DressProxy';
import type { DressPlanItem } from './item/DressPlanItem';

/** Lists the player's saved outfits, and passes the selected outfit to the callback. */
export class DressPlanView extends view(DressPlanViewUI)<(plan: CmdCustomizeInfo) => void> {
  private chosen = -1;

  protected override onInitUI(): void {
    const { list, btnUse } = this.ui;
    list.renderHandler = (cell: DressPlanItem, index: number) => {
      cell.setData(list.getItem(index));
      cell.select(index === this.chosen);
    };
    list.tapHandler = (item, _cell, index) => {
      this.chosen = item ? index : -1;
      list.refresh();
    };
    btnUse.clickHandler = () => this.use();
  }

  protected override updateUI(): void {
    const plans = DressProxy.re.getCollocationPlan();
    const places = getConstantRefNumber('CLOTHING_INDEX_COUNT_LIMIT');
    this.ui.list.array = Array.from({ length: places }, (_, i) => plans[i] ?? null);
  }

  private use(): void {
    const plan = DressProxy.re.getCollocationPlan()[this.chosen];
    if (!plan) {
      UIHelper.showTips(Language.t32);
      return;
    }
    const { args: use } = this;
    this.destroy();
    use(plan);
  }
}
