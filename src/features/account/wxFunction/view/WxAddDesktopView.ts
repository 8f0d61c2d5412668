import { CommonName } from '#data/player/CommonProxy';
import { WxAddDesktopViewUI } from '#ui/wxFunction/WxAddDesktopView';
import { WxRewardType } from '../WxFunctionProxy';
import { bindAddGamePage } from './hostGift';

/** Page that rewards the player for adding the game to the phone's home screen. */
export class WxAddDesktopView extends WxAddDesktopViewUI {
  readonly onInit = bindAddGamePage(this, WxRewardType.addDesktop, CommonName.WxAddDesktop);
}
