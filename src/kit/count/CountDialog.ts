import { type Callback, call } from '#engine/Handler';
import type { CommonBuyConfirmDialog2UI } from '#ui/common/CommonBuyConfirmDialog2';
import { bindTap } from '../dialog/bindTap';
import { FilledDialog } from '../dialog/FilledDialog';

/** Chooses a number and hands it to the caller. Whatever ends it without a number counts as a refusal. */
export abstract class CountDialog<U extends CommonBuyConfirmDialog2UI, A> extends FilledDialog<U, A> {
  private refused: Callback | null | undefined;

  /** Of the arguments: what to do with the number, and without one. */
  protected abstract readonly answers: readonly [confirm?: Callback | null, cancel?: Callback | null];

  protected updateUI(): void {
    const { btnOK, btnCancel, boxNum } = this.ui;
    const [confirm, cancel] = this.answers;
    this.refuse();
    this.refused = cancel;
    boxNum.count = 1;
    btnOK.clickHandler = () => {
      this.refused = null;
      bindTap(btnOK, this.mediatorName);
      call(confirm, boxNum.count);
      this.destroy();
    };
    btnCancel.clickHandler = () => {
      bindTap(btnCancel, this.mediatorName);
      this.destroy();
    };
  }

  private refuse(): void {
    const { refused } = this;
    this.refused = null;
    call(refused);
  }

  protected override onClose(): void {
    this.refuse();
  }
}
