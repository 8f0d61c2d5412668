import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { WxAddGuideViewUI } from '#ui/wxFunction/WxAddGuideView';

/** Between the host's menu button and the arrow below it. */
const BELOW = 25;
const BELOW_HIGH = 7;
/** The edge of a usual phone, as the host measures it, and how far from there the arrow stands. */
const EDGE = 365;
const ASIDE = 205;

/** Points at the host's own menu, where the game is kept. */
export class WxAddGuideView extends view(WxAddGuideViewUI) {
  protected override onInitUI(): void {
    this.ui.on('click', this, this.destroy);
    const { arrow } = this.ui;
    const { top, right } = SdkPlatform.instance.getMenuButton();
    arrow.top = top + (top <= 10 ? BELOW_HIGH : BELOW);
    arrow.right = right < EDGE ? EDGE - right - 10 + 200 : ASIDE;
  }

  protected override finalClose(): void {
    AppFacade.it.eventAll(NotifyName.WX_ADD_GUIDE_VIEW_CLOSE);
  }
}
