import { dataHooks } from '#data/hooks';
import { ItemVO } from '#data/item/ItemVO';
import { ItemConstant } from '#data/ref/tables/ItemRefs';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { ItemCountDialog } from './ItemCountDialog';

/** Turns gold money cards into money at once. */
export class ItemMoneyCardDialog extends ItemCountDialog<undefined> {
  static override readonly NAME: string = 'ItemMoneyCardDialog';

  protected override onInitUI(): void {
    super.onInitUI();
    this.changeItemVO(new ItemVO(eCURRENCY_INITIAL_TYPE.GOLD_SURFACE));
  }

  protected override onCount(): void {
    const each = dataHooks.totalProfit() * ItemConstant.ITEM_RATIO_200012;
    this.showGain(eCURRENCY_INITIAL_TYPE.DOLLAR, each * this.ui.uiCount.count);
  }
}
