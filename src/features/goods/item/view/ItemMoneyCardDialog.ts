import { dataHooks } from '#data/hooks';
import { ItemVO } from '#data/item/ItemVO';
import { ItemConstant } from '#data/ref/tables/ItemRefs';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { ItemNumChangeBase } from './ItemNumChangeBase';

/** Uses gold money cards. Each pays an hour's income of all shops. */
export class ItemMoneyCardDialog extends ItemNumChangeBase<undefined> {
  static override readonly NAME: string = 'ItemMoneyCardDialog';

  protected override updateUI(): void {
    this.changeItemVO(new ItemVO(eCURRENCY_INITIAL_TYPE.GOLD_SURFACE));
  }

  protected override gainOf(count: number): ItemVO {
    return new ItemVO(eCURRENCY_INITIAL_TYPE.DOLLAR, dataHooks.totalProfit() * ItemConstant.ITEM_RATIO_200012 * count);
  }
}
