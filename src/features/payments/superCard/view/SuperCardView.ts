import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { bindPurchaseButton } from '#kit/view/pack';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { SuperCardViewUI } from '#ui/superCard/SuperCardView';
import { SUPER_CARD_SEEN } from '../badges';
import { WeeklyCardProxy } from '../WeeklyCardProxy';
import { WeeklyCardRefMgr } from '../WeeklyCardRefMgr';

/** Sells the weekly card. While the player has the card, the daily gift can be claimed here. */
export class SuperCardView extends view(SuperCardViewUI, 0, BaseTabMediator) {
  private readonly row = WeeklyCardRefMgr.it.getRef();

  protected override listens(): EventHandlers {
    const { WeeklyCardInfo, WeeklyCardDailyReward, WeeklyCardBc, ProductInfo } = CmdCode;
    return onAny([WeeklyCardInfo, WeeklyCardDailyReward, WeeklyCardBc, ProductInfo], this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui, row } = this;
    ui.listItem.array = ItemUtils.design2itemList(row.reward);
    ui.htmlDesc.html = Markup.ours(row.desc);
    void WeeklyCardProxy.re.sendWeeklyCardInfo();
    CommonProxy.re.markDay(SUPER_CARD_SEEN);
  }

  protected override updateUI(): void {
    const { btnGet, lbVip, lbTime, card } = this.ui;
    const { refId, pic, productId } = this.row;
    const { isActive, canReceive, end } = WeeklyCardProxy.re;
    const { p201, y165, superCard, superCardDays, superCardLeft } = Language;
    card.show(pic || refId, superCard, superCardDays);
    bindPurchaseButton(btnGet, { product: productId, payType: CmdPayType.weeklyCard, refId }, { vip: lbVip });
    btnGet.skin = `ui/kit/button${isActive ? 'Gold' : 'Coral'}.png`;
    btnGet.disabled = isActive && !canReceive;
    RPMgr.setIcon(canReceive, btnGet);
    stopCountdown(lbTime);
    lbTime.text = '';
    if (!isActive) return;
    const showLeft = (left: number): void => {
      lbTime.text = StringUtil.format(superCardLeft, TimerUtils.leftTime1(left));
    };
    // Offer the card again as soon as the current one expires.
    countdown(lbTime, end, showLeft, () => this.updateUI());
    lbVip.text = '';
    btnGet.label = canReceive ? y165 : p201;
    btnGet.clickHandler = () => void submit(btnGet, () => WeeklyCardProxy.re.sendWeeklyCardDailyReward(refId));
  }
}
