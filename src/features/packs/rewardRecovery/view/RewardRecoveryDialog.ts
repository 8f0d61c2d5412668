/*
 * Shows one row for each kind of missed reward and one button that claims them all. Opening the
 * dialog requests the list, and the response redraws the rows from the proxy.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { RewardRecoveryDialogUI } from '#ui/rewardRecovery/RewardRecoveryDialog';
import { RewardRecoveryProxy } from '../RewardRecoveryProxy';
import { RewardRecoveryItem } from './item/RewardRecoveryItem';

/** Lists the rewards of missed days, and claims all of them at once. */
export class RewardRecoveryDialog extends view(RewardRecoveryDialogUI, eOpenRefId.rewardRecovery) {
  protected override listens(): EventHandlers {
    // A claim takes the rewards of all kinds, so there is nothing left to redraw and the dialog
    // closes.
    return { [CmdCode.RetrieveInfo]: this.updateUI, [CmdCode.RetrieveGet]: () => this.destroy() };
  }

  protected override onInitUI(): void {
    const { btnTake } = this.ui;
    const { re } = RewardRecoveryProxy;
    RPMgr.setNode(btnTake, re.redPointPath);
    btnTake.clickHandler = () => void submit(btnTake, () => re.sendRewardRecoveryGet());
    // Nothing waits for this promise, because the response reaches updateUI through listens().
    void re.sendRewardRecoveryInfo();
  }

  protected override updateUI(): void {
    const { boxRows, lbl1 } = this.ui;
    const { days, listReward } = RewardRecoveryProxy.re;
    lbl1.text = StringUtil.format(Language.z9, days);
    // This method can run more than once while the dialog is open. Without removing the old rows,
    // the entries would pile up.
    boxRows.destroyChildren();
    for (const entry of listReward) boxRows.addChild(new RewardRecoveryItem()).setData(entry);
  }
}
