import { tween } from '#engine/Tween';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { FeastAniDialogUI } from '#ui/feast/FeastAniDialog';

const FULL_MS = 500;

/** Progress bar before a guest appears at the door. Calls the function in `args` when the bar is full. */
export class FeastAniDialog extends view(FeastAniDialogUI, eOpenRefId.Feast)<() => void> {
  protected override onInitUI(): void {
    const { bar, lbBar } = this.ui;
    const show = (): void => {
      lbBar.text = `${Math.floor(100 * bar.value)}%`;
    };
    bar.value = 0;
    show();
    tween(bar, { value: 1 }, FULL_MS, {
      step: show,
      done: () => {
        this.args();
        this.destroy();
      },
    });
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, FeastAniDialog.NAME);
  }
}
