import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefValue } from '#data/ref/constants';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { MakeMoneyFirstDialogUI } from '#ui/makeMoney/MakeMoneyFirstDialog';
import { MONEY_INTRO_KEY } from '../targets';

/** Introduction to the money targets. Shown only once. */
export class MakeMoneyFirstDialog extends view(MakeMoneyFirstDialogUI) {
  protected override onInitUI(): void {
    const { lbTip, btnOK } = this.ui;
    void CommonProxy.re.sendPlayerAppendInfoSave(MONEY_INTRO_KEY, 'false', true);
    lbTip.text = getConstantRefValue('MoneyTargetTip');
    btnOK.clickHandler = () => this.destroy();
  }

  protected override finalClose(): void {
    // Open the list of targets next, unless a logout has closed this dialog.
    if (!GlobalData.isNew) ViewMgr.it.push('MakeMoneyTargetDialog');
  }
}
