import { GameConfig } from '#framework/config/GameConfig';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import type { EmbeddedPage } from '#platform/sdk/embedPage';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { KefuMediatorUI } from '#ui/service/KefuMediator';

/** Shows the operators' customer service page. */
export class KefuMediator extends view(KefuMediatorUI) {
  private page: EmbeddedPage | null = null;

  /** Hides the embedded web page while another view is on top, because the web page would cover that view. */
  protected override listens(): EventHandlers {
    return onAny([NotifyName.OpenView, NotifyName.CloseView], () => this.page?.show(ViewMgr.it.getTop() === this));
  }

  protected override onInitUI(): void {
    const { kefuUrl = '' } = GameConfig.gameConfig().channelJsonConfigs ?? {};
    this.page = SdkPlatform.instance.embedPage(kefuUrl, this.ui.boxTitle);
  }

  protected override onClose(): void {
    this.page?.remove();
  }
}
