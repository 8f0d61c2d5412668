import { ItemUtils } from '#data/item/ItemUtils';
import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language, type TextKey } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { readReply } from '#platform/sdk/readReply';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { WxBindPhoneViewUI } from '#ui/wxFunction/WxBindPhoneView';
import { WxFunctionProxy, WxRewardType } from '../WxFunctionProxy';
import { WxRewardRefMgr } from '../WxRewardRefs';

const PHONE = /^1[3-9]\d{9}$/;
const RESEND_DELAY = 60 * Second;
const CODE_ACCEPTED = 2000;

/** Binds a phone number to the account. */
export class WxBindPhoneView extends view(WxBindPhoneViewUI, eOpenRefId.WxBindPhone) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.WxReward]: () => {
        if (WxFunctionProxy.re.rewardIds.includes(WxRewardType.bindPhone)) this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { reward = '' } = WxRewardRefMgr.it.getWxRewardRefById(WxRewardType.bindPhone) ?? {};
    ui.lbDiamond.text = ItemUtils.design2itemList(reward)[0]?.count ?? '';
    ui.btnCode.label = Language.zz19;
    ui.btnCode.clickHandler = () => this.sendCode();
    ui.btnBind.clickHandler = () => this.bind();
    CommonProxy.re.markDay(CommonName.WxBindPhone);
  }

  private sendCode(): void {
    const { lbPhone, btnCode } = this.ui;
    const phone = lbPhone.text;
    const fault = phoneError(phone);
    if (fault) gameHooks.showTips(Language[fault]);
    else SdkPlatform.instance.sendCode(Number(phone), () => btnCode.destroyed || this.startResendCountdown());
  }

  private startResendCountdown(): void {
    const { btnCode } = this.ui;
    btnCode.disabled = true;
    countdown(btnCode, TimerUtils.serverTime + RESEND_DELAY, (left) => {
      btnCode.disabled = left > 0;
      btnCode.label = left > 0 ? StringUtil.format(Language.l5, Math.ceil(left / Second)) : Language.zz19;
    });
  }

  private bind(): void {
    const [phone, code] = [this.ui.lbPhone.text, this.ui.lbCode.text];
    const fault = !phone ? 'zz14' : !code ? 'zz15' : phoneError(phone);
    if (fault) {
      gameHooks.showTips(Language[fault]);
      return;
    }
    const platform = SdkPlatform.instance;
    platform.checkCode(Number(phone), code, (checked) => {
      if (Number(readReply(checked).res?.code) !== CODE_ACCEPTED) gameHooks.showTips(Language.zz16);
      else platform.checkBind((bound) => this.claim(!!readReply(bound).res?.data?.isBind));
    });
  }

  private claim(isBound: boolean): void {
    const { btnBind } = this.ui;
    if (btnBind.destroyed) return;
    if (isBound) gameHooks.showTips(Language.zz17);
    else void submit(btnBind, () => WxFunctionProxy.re.sendWxReward(WxRewardType.bindPhone));
  }
}

function phoneError(phone: string): TextKey | undefined {
  if (!phone) return 'zz14';
  return PHONE.test(phone) ? undefined : 'zz18';
}
