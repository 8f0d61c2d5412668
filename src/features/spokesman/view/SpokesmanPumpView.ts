import { PlayerProxy } from '#data/player/PlayerProxy';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { open } from '#kit/view/tap';
import { SpokesmanPumpViewUI } from '#ui/spokesman/SpokesmanPumpView';
import { SpokesmanProxy } from '../SpokesmanProxy';

const { SPOKESMAN_PUMP_DAY } = TEMP_DATA_KEY;

/** Shows who is in office, once a day or as often as the player comes. */
export class SpokesmanPumpView extends view(SpokesmanPumpViewUI) {
  protected override onInitUI(): void {
    const { boxRole, lbName, img, btnGo, tickToday } = this.ui;
    const { curVO } = SpokesmanProxy.re;
    lbName.text = curVO?.playerName ?? '';
    void boxRole.wear(curVO?.clothingRefIds ?? []);
    for (const control of [img, btnGo])
      control.on('click', this, () => {
        open(control, 'SpokesmanCountView');
        this.destroy();
      });
    const { re } = PlayerProxy;
    tickToday.bind({
      get: () => TimerUtils.isToday(Number(re.getTempData(SPOKESMAN_PUMP_DAY) || 0)),
      set: (on) => re.sendPlayerSaveTempData(SPOKESMAN_PUMP_DAY, on ? `${TimerUtils.serverTime}` : ''),
    });
  }
}
