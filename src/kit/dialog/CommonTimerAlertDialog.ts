import type { PointerEvent } from '#engine/Stage';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { type AlertArgs, CommonAlertDialog } from './CommonAlertDialog';

export interface TimerAlertArgs extends AlertArgs {
  readonly seconds?: number;
}

/** Alert whose only button is disabled for some seconds, so that the player reads the text. */
export class CommonTimerAlertDialog extends CommonAlertDialog<TimerAlertArgs> {
  static override readonly NAME: string = 'CommonTimerAlertDialog';
  private left = 0;

  protected override updateUI(): void {
    super.updateUI();
    this.left = this.args.seconds ?? 0;
    this.ui.clearTimer(this.tick);
    if (this.left > 0) this.ui.timerLoop(Second, this.tick);
    this.ui.btnCancel.visible = false;
    this.showLeft();
  }

  private readonly tick = (): void => {
    this.left--;
    if (this.left === 0) this.ui.clearTimer(this.tick);
    this.showLeft();
  };

  private showLeft(): void {
    const { btnConfirm } = this.ui;
    btnConfirm.disabled = this.left > 0;
    btnConfirm.label = this.left > 0 ? this.left + Language.p93 : this.args.confirmTitle || Language.p300;
  }

  protected override btnConfirmClickHandler(event?: PointerEvent): void {
    if (this.left === 0) super.btnConfirmClickHandler(event);
  }
}
