import { ItemVO } from '#data/item/ItemVO';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { Language } from '#framework/Language';
import { ItemCountDialog } from './ItemCountDialog';

export type CommonUse1Args = readonly [itemId: number, fnId: number];

/** Uses an item that a feature is short of. */
export class CommonUse1Dialog extends ItemCountDialog<CommonUse1Args> {
  static override readonly NAME: string = 'CommonUse1Dialog';

  protected override onInitUI(): void {
    super.onInitUI();
    const [itemId, fnId] = this.args;
    this.ui.lbTitle.text = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId)?.name ?? Language.p499;
    this.showGain('', 0);
    this.changeItemVO(new ItemVO(itemId));
  }
}
