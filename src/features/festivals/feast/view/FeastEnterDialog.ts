import { CommonProxy } from '#data/player/CommonProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { FeastEnterDialogUI } from '#ui/feast/FeastEnterDialog';

/** Key under which the server saves the day of the last greeting. */
export const FEAST_GREETING_KEY = 'FeastTime';

/** Greeting that opens with the feast once a day. */
export class FeastEnterDialog extends view(FeastEnterDialogUI, eOpenRefId.Feast) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
    CommonProxy.re.markDay(FEAST_GREETING_KEY);
  }
}
