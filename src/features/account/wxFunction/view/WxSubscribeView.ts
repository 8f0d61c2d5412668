import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { readReply } from '#platform/sdk/readReply';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { WxSubscribeViewUI } from '#ui/wxFunction/WxSubscribeView';
import { wxSubscribeCtrl } from '../badges';
import { WxFunctionProxy, WxRewardType } from '../WxFunctionProxy';
import { claimHostReward, showReward } from './hostGift';

const KIND = WxRewardType.subscribe;
/** Codes in the host's reply that say whether the player has subscribed. */
const NOT_SUBSCRIBED = 0;
const SUBSCRIBED = 1;

/** Page that rewards the player for subscribing to the host's messages about the game. */
export class WxSubscribeView extends WxSubscribeViewUI {
  constructor() {
    super();
    showReward(this, KIND);
    this.btnGet.clickHandler = () => claimHostReward(this, KIND);
    this.btnSubscribe.clickHandler = () => SdkPlatform.instance.sendSubscribe((reply) => this.onSubscribed(reply));
  }

  onInit(): void {
    CommonProxy.re.markDay(CommonName.WxSubscribe);
    this.showButton(null);
    SdkPlatform.instance.getSetting((reply) => {
      const { code } = readReply(reply);
      if (this.destroyed || ![NOT_SUBSCRIBED, SUBSCRIBED].includes(code)) return;
      this.showButton(code === SUBSCRIBED);
      wxSubscribeCtrl.setRPBySubscribe(code === NOT_SUBSCRIBED);
    });
  }

  private onSubscribed(reply: unknown): void {
    const { code } = readReply(reply);
    if (this.destroyed) return;
    if (code === SUBSCRIBED) this.showButton(true);
    else if (code === NOT_SUBSCRIBED) gameHooks.showTips(Language.zz20);
  }

  /**
   * Shows the button to subscribe or the button to claim the reward. Null hides both buttons until the host has
   * replied.
   */
  private showButton(isSubscribed: boolean | null): void {
    this.btnGet.visible = isSubscribed === true;
    this.btnSubscribe.visible = isSubscribed === false;
    const isClaimed = WxFunctionProxy.re.rewardIds.includes(KIND);
    this.btnGet.disabled = isClaimed;
    RPMgr.setIcon(!isClaimed, this.btnGet);
  }
}
