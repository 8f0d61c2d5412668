import { CommonName } from '#data/player/CommonProxy';
import { WxAddAppletsViewUI } from '#ui/wxFunction/WxAddAppletsView';
import { WxRewardType } from '../WxFunctionProxy';
import { addingPage } from './hostGift';

/** Keeping the game among one's own mini programs. */
export class WxAddAppletsView extends WxAddAppletsViewUI {
  readonly onInit = addingPage(this, WxRewardType.addApplets, CommonName.WxAddApplets);
}
