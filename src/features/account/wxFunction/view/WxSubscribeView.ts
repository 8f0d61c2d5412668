import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { readReply } from '#platform/sdk/readReply';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { WxSubscribeViewUI } from '#ui/wxFunction/WxSubscribeView';
import { wxSubscribeCtrl } from '../badges';
import { WxFunctionProxy, WxRewardType } from '../WxFunctionProxy';
import { claim, showReward } from './hostGift';

const KIND = WxRewardType.subscribe;
/** Reply codes of the host. */
const NO = 0;
const YES = 1;

/** Rewards subscribing to the host's messages about the game. */
export class WxSubscribeView extends WxSubscribeViewUI {
  constructor() {
    super();
    showReward(this, KIND);
    this.btnGet.clickHandler = () => claim(this, KIND);
    this.btnSubscribe.clickHandler = () => SdkPlatform.instance.sendSubscribe((reply) => this.onSubscribed(reply));
  }

  onInit(): void {
    CommonProxy.re.markDay(CommonName.WxSubscribe);
    this.offer(null);
    SdkPlatform.instance.getSetting((reply) => {
      const { code } = readReply(reply);
      if (this.destroyed || ![NO, YES].includes(code)) return;
      this.offer(code === YES);
      wxSubscribeCtrl.setRPBySubscribe(code === NO);
    });
  }

  private onSubscribed(reply: unknown): void {
    const { code } = readReply(reply);
    if (this.destroyed) return;
    if (code === YES) this.offer(true);
    else if (code === NO) gameHooks.showTips(Language.zz20);
  }

  /** Shows the button to subscribe or to claim the reward. Null hides both until the host has replied. */
  private offer(isSubscribed: boolean | null): void {
    this.btnGet.visible = isSubscribed === true;
    this.btnSubscribe.visible = isSubscribed === false;
    const isClaimed = WxFunctionProxy.re.rewardIds.includes(KIND);
    this.btnGet.disabled = isClaimed;
    RPMgr.setIcon(!isClaimed, this.btnGet);
  }
}
