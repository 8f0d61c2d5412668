import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { WxAddGuideViewUI } from '#ui/wxFunction/WxAddGuideView';

/**
 * Vertical distance from the host's menu button to the arrow that points at it. Smaller if the button is at the top of
 * the screen.
 */
const ARROW_OFFSET = 25;
const ARROW_OFFSET_AT_TOP = 7;
/** Right edge of the host's menu button on common phones, and the arrow's right margin on these phones. */
const USUAL_MENU_RIGHT = 365;
const USUAL_ARROW_RIGHT = 205;

/** Points an arrow at the host's menu button, with which players add the game to their mini programs or home screen. */
export class WxAddGuideView extends view(WxAddGuideViewUI) {
  protected override onInitUI(): void {
    this.ui.on('click', this, this.destroy);
    const { arrow } = this.ui;
    const { top, right } = SdkPlatform.instance.getMenuButton();
    arrow.top = top + (top <= 10 ? ARROW_OFFSET_AT_TOP : ARROW_OFFSET);
    arrow.right = right < USUAL_MENU_RIGHT ? USUAL_MENU_RIGHT - right - 10 + 200 : USUAL_ARROW_RIGHT;
  }

  protected override finalClose(): void {
    AppFacade.it.eventAll(NotifyName.WX_ADD_GUIDE_VIEW_CLOSE);
  }
}
