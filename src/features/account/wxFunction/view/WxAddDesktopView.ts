import { CommonName } from '#data/player/CommonProxy';
import { WxAddDesktopViewUI } from '#ui/wxFunction/WxAddDesktopView';
import { WxRewardType } from '../WxFunctionProxy';
import { addingPage } from './hostGift';

/** Rewards adding the game to the phone's home screen. */
export class WxAddDesktopView extends WxAddDesktopViewUI {
  readonly onInit = addingPage(this, WxRewardType.addDesktop, CommonName.WxAddDesktop);
}
