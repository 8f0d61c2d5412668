import { CommonProxy } from '#data/player/CommonProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { FeastEnterDialogUI } from '#ui/feast/FeastEnterDialog';

/** When she was greeted last. */
export const FEAST_TIME = 'FeastTime';

/** Greets her once a day. */
export class FeastEnterDialog extends view(FeastEnterDialogUI, eOpenRefId.Feast) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
    CommonProxy.re.markDay(FEAST_TIME);
  }
}
