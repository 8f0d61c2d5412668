import { GameConfig } from '#framework/config/GameConfig';
import { view } from '#framework/view/view';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { KefuMediatorUI } from '#ui/service/KefuMediator';

/** The page of whoever runs the customer service. */
export class KefuMediator extends view(KefuMediatorUI) {
  private takeAway = (): void => {};

  protected override onInitUI(): void {
    const { kefuUrl = '' } = GameConfig.gameConfig().channelJsonConfigs ?? {};
    this.takeAway = SdkPlatform.instance.embedPage(kefuUrl, this.ui.boxTitle);
  }

  protected override onClose(): void {
    this.takeAway();
  }
}
