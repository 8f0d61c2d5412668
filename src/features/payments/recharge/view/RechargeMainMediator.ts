import { Button } from '#engine/ui/Button';
import { view } from '#framework/view/view';
import { RechargeMainUI } from '#ui/recharge/RechargeMain';
import { RechargeProxy } from '../RechargeProxy';

const MAX_CHANNELS = 26;
const BUTTON_HEIGHT = 40;

/** Lists the available payment channels. Unused: nothing sends the notification `RechargeMain` that opens it. */
export class RechargeMainMediator extends view(RechargeMainUI) {
  static override readonly NAME: string = 'RechargeMainMediator';

  protected override async onInitUI(): Promise<void> {
    // If the request fails, show no payment channels.
    const channels = await RechargeProxy.re.reqPayChannel().catch(() => []);
    if (this.ui.destroyed) return;
    for (const { name } of channels.slice(0, MAX_CHANNELS)) {
      const button = new Button();
      Object.assign(button, { skin: 'ui/kit/buttonPlain.png', label: name, width: 420, height: BUTTON_HEIGHT });
      this.ui.boxButtons.addChild(button);
    }
  }
}
