import { ItemVO } from '#data/item/ItemVO';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { showCurrencies } from '#features/goods/shop/view/parts';
import { Language } from '#framework/Language';
import { ItemNumChangeBase } from './ItemNumChangeBase';

/** Arguments of `CommonUse1Dialog`. `fnId`: game feature in the title. `currencies`: items whose amounts are shown. */
export type CommonUse1Args = readonly [itemId: number, fnId: number, currencies?: readonly number[]];

/** Lets the player use an item without leaving the current view. `fnId` is the game feature named in the title. */
export class CommonUse1Dialog extends ItemNumChangeBase<CommonUse1Args> {
  static override readonly NAME: string = 'CommonUse1Dialog';

  protected override updateUI(): void {
    const [itemId, fnId, currencies = []] = this.args;
    this.ui.boxOwned.visible = currencies.length > 0;
    showCurrencies(this.ui, currencies);
    this.ui.lbTitle.text = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? Language.p499;
    this.changeItemVO(new ItemVO(itemId));
  }
}
