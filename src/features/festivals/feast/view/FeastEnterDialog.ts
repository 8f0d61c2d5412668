import { CommonProxy } from '#data/player/CommonProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { FeastEnterDialogUI } from '#ui/feast/FeastEnterDialog';

/** Key under which the server saves the day on which the player last saw the feast's welcome dialog. */
export const FEAST_GREETING_KEY = 'FeastTime';

/** Greeting that opens with the feast once a day. */
export class FeastEnterDialog extends view(FeastEnterDialogUI, eOpenRefId.Feast) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
    CommonProxy.re.markDay(FEAST_GREETING_KEY);
  }
}
