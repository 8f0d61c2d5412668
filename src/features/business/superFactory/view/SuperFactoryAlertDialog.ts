import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { getConstantRefValue } from '#data/ref/constants';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SuperFactoryState } from '#protocol/net';
import { SuperFactoryAlertDialogUI } from '#ui/superFactory/SuperFactoryAlertDialog';
import type { SuperFactoryInfoVO } from '../SuperFactoryInfoVO';
import { SuperFactoryProxy } from '../SuperFactoryProxy';
import { earlyProductionOutput } from '../SuperFactoryRules';

/** Asks whether to end a production early, which costs a fee and yields only the goods made so far. */
export class SuperFactoryAlertDialog extends view(SuperFactoryAlertDialogUI, eOpenRefId.supper)<
  readonly [record: SuperFactoryInfoVO]
> {
  private readonly fee = ItemUtils.design2itemList(getConstantRefValue('superFactoryFastCompleteCost')).slice(0, 1);

  protected override listens(): EventHandlers {
    return { [CmdCode.SuperFactoryInfo]: this.refreshOutput };
  }

  protected override onInitUI(): void {
    const { btnConfirm, btnCancel, uiItem } = this.ui;
    // Show the number of goods even if it is 0, to warn the player: ending the production early costs a fee.
    uiItem.setShowCount(true);
    btnConfirm.clickHandler = () => this.complete();
    btnCancel.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    const { ui, fee } = this;
    this.showOutput(this.args[0]);
    ui.imgItem.skin = fee[0]?.getItemIcon() ?? '';
    ui.labNum.text = `${fee[0]?.count ?? 0}`;
  }

  private showOutput({ rewardRef, plunderedCount, startTime, productId }: SuperFactoryInfoVO): void {
    const elapsed = (TimerUtils.serverTime - startTime) / Second;
    const item = new ItemVO(
      productId,
      rewardRef ? Math.floor(earlyProductionOutput(rewardRef, plunderedCount, elapsed)) : 0,
    );
    this.ui.uiItem.setData(item);
    this.ui.txtName.text = item.itemName;
  }

  /**
   * Updates the output, which a raid may have lowered. Closes the dialog when the production has finished, because
   * collecting the goods is free then.
   */
  private refreshOutput(): void {
    const record = SuperFactoryProxy.re.recordOf(this.args[0].refId);
    if (record.state === SuperFactoryState.producing) this.showOutput(record);
    else this.destroy();
  }

  private async complete(): Promise<void> {
    if (!ItemUtils.checkAndShowConsumeEnough(this.fee)) return;
    const [{ refId }] = this.args;
    if (await submit(this.ui.btnConfirm, () => SuperFactoryProxy.re.sendSuperFactoryComplete(refId, true)))
      this.destroy();
  }
}
