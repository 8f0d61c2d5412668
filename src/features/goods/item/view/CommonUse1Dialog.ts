import { ItemVO } from '#data/item/ItemVO';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { showCounters } from '#features/goods/shop/view/parts';
import { Language } from '#framework/Language';
import { ItemNumChangeBase } from './ItemNumChangeBase';

export type CommonUse1Args = readonly [itemId: number, fnId: number, currencies?: readonly number[]];

/** Uses an item that a feature is short of. */
export class CommonUse1Dialog extends ItemNumChangeBase<CommonUse1Args> {
  static override readonly NAME: string = 'CommonUse1Dialog';

  protected override updateUI(): void {
    const [itemId, fnId, currencies = []] = this.args;
    this.ui.boxOwned.visible = currencies.length > 0;
    showCounters(this.ui, currencies);
    this.ui.lbTitle.text = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? Language.p499;
    this.changeItemVO(new ItemVO(itemId));
  }
}
