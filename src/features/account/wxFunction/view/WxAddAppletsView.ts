import { CommonName } from '#data/player/CommonProxy';
import { WxAddAppletsViewUI } from '#ui/wxFunction/WxAddAppletsView';
import { WxRewardType } from '../WxFunctionProxy';
import { bindAddingPage } from './hostGift';

/** Rewards adding the game to the player's mini programs. */
export class WxAddAppletsView extends WxAddAppletsViewUI {
  readonly onInit = bindAddingPage(this, WxRewardType.addApplets, CommonName.WxAddApplets);
}
