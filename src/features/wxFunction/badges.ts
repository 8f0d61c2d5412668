import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { Badges, badges } from '#data/redpoint/badges';
import { host } from '#framework/config/host';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { readReply } from '#platform/sdk/readReply';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';

const on = [CmdCode.PlayerAppendInfoSave] as const;
const isNewToday = (key: string): boolean => CommonProxy.re.getIsDayFirst(key);

export const wxBindPhoneCtrl = badges({
  fnId: eOpenRefId.WxBindPhone,
  on,
  lights: { '': () => isNewToday(CommonName.WxBindPhone) },
});

const { WxSubscribe, WxAddApplets, WxAddDesktop } = CommonName;

/** Also lit while the host says that she has not subscribed. */
class SubscribeBadge extends Badges {
  private isMissing = false;

  constructor() {
    super({
      fnId: eOpenRefId.WxSubscribe,
      on,
      lights: { '': () => this.isMissing || [WxSubscribe, WxAddApplets, WxAddDesktop].some(isNewToday) },
    });
  }

  override init(): void {
    super.init();
    if (host.isMiniGame) SdkPlatform.instance.getSetting((reply) => this.setRPBySubscribe(readReply(reply).code === 0));
  }

  override stop(): void {
    super.stop();
    this.isMissing = false;
  }

  setRPBySubscribe(isMissing: boolean): void {
    this.isMissing = isMissing;
    this.check();
  }
}

export const wxSubscribeCtrl = new SubscribeBadge();
