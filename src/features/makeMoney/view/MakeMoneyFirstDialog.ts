import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefValue } from '#data/ref/constants';
import { BaseMediator } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MakeMoneyFirstDialogUI } from '#ui/task/MakeMoneyFirstDialog';
import { MakeMoneyTargetDialog } from './MakeMoneyTargetDialog';

/** Kept for the player on the server; missing until she has read it. */
export const FIRST_OPEN = 'FirstOpenMakeMoneyTarget';

/** Explains the money targets, once. */
export class MakeMoneyFirstDialog extends BaseMediator<MakeMoneyFirstDialogUI> {
  static override readonly NAME: string = 'MakeMoneyFirstDialog';

  override init(): void {
    this.toDialog();
    this.setViewComponent(new MakeMoneyFirstDialogUI());
  }

  protected override onInitUI(): void {
    const { lbTip, btnOK } = this.ui;
    void CommonProxy.re.sendPlayerAppendInfoSave(FIRST_OPEN, 'false', true);
    lbTip.text = getConstantRefValue('MoneyTargetTip');
    btnOK.clickHandler = () => this.destroy();
  }

  protected override finalClose(): void {
    // A logout closes it too.
    if (!GlobalData.isNew) ViewMgr.it.push(MakeMoneyTargetDialog);
  }
}
