import { CommonName } from '#data/player/CommonProxy';
import { WxAddAppletsViewUI } from '#ui/wxFunction/WxAddAppletsView';
import { WxRewardType } from '../WxFunctionProxy';
import { bindAddGamePage } from './hostGift';

/** Page that rewards the player for adding the game to the host's list of mini programs. */
export class WxAddAppletsView extends WxAddAppletsViewUI {
  readonly onInit = bindAddGamePage(this, WxRewardType.addApplets, CommonName.WxAddApplets);
}
