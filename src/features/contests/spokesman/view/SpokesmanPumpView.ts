import { hiddenTodayByKey } from '#features/activities/activity/popupHiddenToday';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { SpokesmanPumpViewUI } from '#ui/spokesman/SpokesmanPumpView';
import { SpokesmanProxy } from '../SpokesmanProxy';

/** Popup that presents the spokesman after the login and when a new term begins. Players can hide it for the day. */
export class SpokesmanPumpView extends view(SpokesmanPumpViewUI) {
  protected override onInitUI(): void {
    const { boxRole, lbName, img, btnGo, tickToday } = this.ui;
    const { curVO } = SpokesmanProxy.re;
    lbName.text = curVO?.playerName ?? '';
    void boxRole.wear(curVO?.clothingRefIds ?? []);
    for (const control of [img, btnGo])
      control.clickHandler = () => {
        pushView(control, 'SpokesmanCountView');
        this.destroy();
      };
    tickToday.bind(hiddenTodayByKey(TEMP_DATA_KEY.SPOKESMAN_PUMP_DAY));
  }
}
