import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { Badges, badges } from '#data/redpoint/badges';
import { host } from '#framework/config/host';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { readReply } from '#platform/sdk/readReply';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { WxFunctionProxy, WxRewardType } from './WxFunctionProxy';

const { HourRefreshBc, PlayerAppendInfoSave, WxReward, WxRewardInfo } = CmdCode;
const on = [PlayerAppendInfoSave, WxRewardInfo, WxReward, HourRefreshBc] as const;

const { subscribe, addApplets, addDesktop, bindPhone } = WxRewardType;
const canHave = (kind: WxRewardType): boolean => WxFunctionProxy.re.canHave(kind);
/**
 * True until the player opens the page of a reward today. Always false for claimed rewards, whose page can't be opened
 * any more.
 */
const isUnseenToday = (kind: WxRewardType, key: string): boolean => canHave(kind) && CommonProxy.re.getIsDayFirst(key);

export const wxBindPhoneCtrl = badges({
  fnId: eOpenRefId.WxBindPhone,
  on,
  lights: { '': () => isUnseenToday(bindPhone, CommonName.WxBindPhone) },
});

/**
 * Badge of the mini-game host's rewards. Lit if the player hasn't viewed an unclaimed reward today. Also lit while the
 * player can subscribe to the host's messages for a reward.
 */
class SubscribeBadge extends Badges {
  private isUnsubscribed = false;

  constructor() {
    super({
      fnId: eOpenRefId.WxSubscribe,
      on,
      lights: {
        '': () =>
          (this.isUnsubscribed && canHave(subscribe)) ||
          isUnseenToday(subscribe, CommonName.WxSubscribe) ||
          isUnseenToday(addApplets, CommonName.WxAddApplets) ||
          isUnseenToday(addDesktop, CommonName.WxAddDesktop),
      },
    });
  }

  override init(): void {
    super.init();
    if (host.isMiniGame) SdkPlatform.instance.getSetting((reply) => this.setRPBySubscribe(readReply(reply).code === 0));
  }

  override stop(): void {
    super.stop();
    this.isUnsubscribed = false;
  }

  setRPBySubscribe(isMissing: boolean): void {
    this.isUnsubscribed = isMissing;
    this.check();
  }
}

export const wxSubscribeCtrl = new SubscribeBadge();
