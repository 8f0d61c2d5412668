import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { BaseMediator } from '#framework/view/BaseMediator';

const TICK_MS = 300;

/** Base class of story dialogs that close after a countdown, which is shorter at higher walking speeds. */
export abstract class MainlineCountdownView<U extends Node, A extends readonly unknown[]> extends BaseMediator<U, A> {
  /** Remaining time in milliseconds. */
  private left = 0;
  private okText = '';
  /** Label that shows the remaining time. If null, the OK button shows the time. */
  protected timeText: Label | null = null;
  protected closed: (() => void) | null = null;

  private get okButton(): Button | undefined {
    return (this.ui as { btnOK?: Button }).btnOK;
  }

  protected override onInitUI(): void {
    const { okButton } = this;
    if (!okButton) return;
    this.okText = okButton.label;
    okButton.clickHandler = () => this.destroy();
  }

  protected setCloseTime(seconds = 2): void {
    this.left = (seconds * Second) / (UserLocalStore.getMainlineWalkSpeedIndex() + 1);
    clock.loop(TICK_MS, this, this.tick);
    this.showTime();
  }

  protected stopCloseTime(): void {
    clock.clear(this, this.tick);
    this.left = 0;
    if (this.okButton) this.okButton.label = this.okText;
    if (this.timeText) this.timeText.visible = false;
  }

  private tick(): void {
    this.left = Math.max(0, this.left - TICK_MS);
    this.showTime();
    if (this.left > 0) return;
    clock.clear(this, this.tick);
    this.onTimeUp();
  }

  protected onTimeUp(): void {
    this.destroy();
  }

  private showTime(): void {
    if (this.left === 0) return;
    const seconds = Math.ceil(this.left / Second);
    const { timeText, okButton } = this;
    if (timeText) {
      timeText.visible = true;
      timeText.text = `${seconds}${Language.p555}`;
    } else if (okButton) okButton.label = `${this.okText}(${seconds})`;
  }

  protected override finalClose(): void {
    this.closed?.();
  }
}
