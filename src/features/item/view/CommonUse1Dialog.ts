import { ItemVO } from '#data/item/ItemVO';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { Language } from '#framework/Language';
import { ItemNumChangeBase } from './ItemNumChangeBase';

export type CommonUse1Args = readonly [itemId: number, fnId: number];

/** Uses an item that a feature is short of. */
export class CommonUse1Dialog extends ItemNumChangeBase<CommonUse1Args> {
  static override readonly NAME: string = 'CommonUse1Dialog';

  protected override updateUI(): void {
    const [itemId, fnId] = this.args;
    this.ui.lbTitle.text = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? Language.p499;
    this.changeItemVO(new ItemVO(itemId));
  }
}
