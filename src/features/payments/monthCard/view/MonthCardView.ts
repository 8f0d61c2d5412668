import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Markup } from '#engine/text/markup';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eReceiveStatus } from '#framework/enums/views';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { bindPurchaseButton } from '#kit/view/pack';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { MonthCardViewUI } from '#ui/monthCard/MonthCardView';
import { ActivityProxy } from '../ActivityProxy';
import { DAILY_REWARD_CARDS, monthCardCtrl } from '../badges';
import { type MonthlyCardRef, MonthlyCardRefMgr } from '../MonthCardRefs';
import { formatPeriodPrice } from './formatPeriodPrice';

/** A month card can be renewed when at most this many days remain. */
const RENEWAL_DAYS = 10;

/** Number of days for which a month card is still valid, including today. Infinite for permanent cards. */
function daysLeft(type: number): number {
  const card = ActivityProxy.re.getMonthCard(type);
  const start = longToNumber(card?.effectTime);
  if (!card || start <= 0) return 0;
  if (card.days < 0) return Number.POSITIVE_INFINITY;
  return Math.ceil((TimerUtils.zeroPoint(start) + card.days * Day - TimerUtils.serverTime) / Day);
}

/** Shows the month cards. The player claims their daily rewards here, and buys or renews cards. */
export class MonthCardView extends view(MonthCardViewUI, eOpenRefId.monthCard)<number | undefined> {
  static override readonly NAME: string = 'MonthCardView';
  private row!: MonthlyCardRef;

  /** Analytics log this view under the name of the dialog that offers a single card. */
  protected override get reportedAs(): string {
    return 'MonthCardDialog';
  }

  protected override listens(): EventHandlers {
    const { MonthlyCardInfo, MonthlyCardBc, ProductInfo, PaySuccess, PlayerBc } = CmdCode;
    return {
      ...onAny([MonthlyCardInfo, MonthlyCardBc, ProductInfo], this.showCard),
      ...onAny([PaySuccess, PlayerBc], () => this.ui.vipInfo.update()),
    };
  }

  protected override onInitUI(): void {
    const { btnReceive } = this.ui;
    btnReceive.clickHandler = () => {
      const { refId } = this.row;
      if (!ActivityProxy.re.canReceive(refId)) return;
      void submit(btnReceive, () => ActivityProxy.re.sendMonthlyCardDailyReward(refId));
    };
    void ActivityProxy.re.sendMonthlyCardInfo();
  }

  protected override updateUI(): void {
    const { p203, p204, p205 } = Language;
    const labels = [p203, p204, p205];
    bindTabs(this.ui.tab, DAILY_REWARD_CARDS, {
      label: (type) => labels[DAILY_REWARD_CARDS.indexOf(type)]!,
      badge: (type) => monthCardCtrl.path(type),
      first: this.args ?? 0,
      select: (type) => {
        this.row = MonthlyCardRefMgr.it.getMonthlyCardRefById(type)!;
        this.showCard();
      },
    });
  }

  private showCard(): void {
    const { ui, row } = this;
    const { refId, name, productId, productId2, days, days2 } = row;
    const status = ActivityProxy.re.getMonthCard(refId)?.status ?? eReceiveStatus.notReceive;
    const isOwned = status !== eReceiveStatus.notReceive;
    const canReceive = status === eReceiveStatus.canReceive;
    const left = daysLeft(refId);
    const { p156, p200, p207, p211, p212, daysLeft: still, everyDay, renewCard, xf73 } = Language;
    const time = days === 0 ? p207 : isOwned ? `${still}${left}${p156}` : `${p211}${days}${p156}`;
    ui.card.show(refId, name, time);
    ui.vipInfo.update();
    ui.reward.listItem.array = ItemUtils.design2itemList(row.mainReward);
    ui.daily.listItem.array = ItemUtils.design2itemList(row.dailyReward);
    // Hide the number of reward days for owned cards: after a renewal, a card lasts longer than `days`.
    ui.daily.lbWhen.text = days > 0 && !isOwned ? `${everyDay}\n${p212}${days}${p156}` : everyDay;
    ui.htmlDesc.html = Markup.ours(row.desc);

    ui.btnReceive.visible = isOwned;
    ui.btnReceive.label = canReceive ? p200 : xf73;
    ui.btnReceive.disabled = !canReceive;
    RPMgr.setIcon(canReceive, ui.btnReceive);
    const isForSale = !isOwned || left <= RENEWAL_DAYS;
    ui.boxGet.visible = isForSale;
    ui.boxGet2.visible = isForSale && productId2 > 0;
    const card = { payType: CmdPayType.MonthlyCard, refId };
    bindPurchaseButton(
      ui.btnGet,
      { ...card, product: productId },
      {
        vip: ui.lbVip,
        label: (price) => (isOwned ? StringUtil.format(renewCard, price) : formatPeriodPrice(price, days)),
      },
    );
    const longer = { vip: ui.lbVip2, label: (price: string) => formatPeriodPrice(price, days2) };
    if (productId2 > 0) bindPurchaseButton(ui.btnGet2, { ...card, product: productId2 }, longer);
  }
}
