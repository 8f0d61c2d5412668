import { type Callback, call } from '#engine/Handler';
import type { Button } from '#engine/ui/Button';
import type { CommonBuyConfirmDialog2UI } from '#ui/common/CommonBuyConfirmDialog2';
import { bindTap } from '../dialog/bindTap';
import { FilledDialog } from '../dialog/FilledDialog';

/** Chooses a number and hands it to the caller. */
export abstract class CountDialog<U extends CommonBuyConfirmDialog2UI, A> extends FilledDialog<U, A> {
  /** Of the arguments: what to do with the number, and without one. */
  protected abstract readonly answers: readonly [confirm?: Callback | null, cancel?: Callback | null];

  protected updateUI(): void {
    const { btnOK, btnCancel, boxNum } = this.ui;
    const [confirm, cancel] = this.answers;
    boxNum.count = 1;
    btnOK.clickHandler = () => this.answer(btnOK, confirm);
    btnCancel.clickHandler = () => this.answer(btnCancel, cancel);
  }

  private answer(button: Button, handler: Callback | null | undefined): void {
    bindTap(button, this.mediatorName);
    call(handler, this.ui.boxNum.count);
    this.destroy();
  }
}
