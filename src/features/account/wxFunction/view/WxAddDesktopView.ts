import { CommonName } from '#data/player/CommonProxy';
import { WxAddDesktopViewUI } from '#ui/wxFunction/WxAddDesktopView';
import { WxRewardType } from '../WxFunctionProxy';
import { addingPage } from './hostGift';

/** Putting the game on the phone's desktop. */
export class WxAddDesktopView extends WxAddDesktopViewUI {
  readonly onInit = addingPage(this, WxRewardType.addDesktop, CommonName.WxAddDesktop);
}
