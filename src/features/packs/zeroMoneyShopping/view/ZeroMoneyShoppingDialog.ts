/*
 * Shows up to three packs as tabs, with one button that buys the selected pack or claims from it.
 * The selected index determines the row, and updateUI redraws everything from that row and the
 * proxy. Responses to the four pack commands lead back to updateUI, so the handlers don't change
 * the view themselves after a request. A countdown redraws the state once the refund is due.
 */
import { buttonLabelStrokes } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { EFnId } from '#framework/enums/EFnId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { confirmCost } from '#kit/view/ask';
import { isDiamondPrice, setBuyButtonSkin } from '#kit/view/setBuyButtonSkin';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ZeroMoneyShoppingDialogUI } from '#ui/zeroMoneyShopping/ZeroMoneyShoppingDialog';
import { newOfferKey, zeroMoneyShoppingCtrl } from '../badges';
import { refundOffers, type ZeroBuyRef } from '../ZeroBuyRefMgr';
import { ZeroMoneyShoppingProxy } from '../ZeroMoneyShoppingProxy';

const { format } = StringUtil;

/** Sells packs whose price is refunded some days later, and pays their refunds and daily rewards. */
export class ZeroMoneyShoppingDialog extends view(ZeroMoneyShoppingDialogUI, EFnId.zeroMoneyShopping) {
  private readonly rows = refundOffers();
  private index = 0;

  protected override listens(): EventHandlers {
    const { ZeroBuyInfo, ZeroBuy, ZeroBuyDailyReward, ZeroBuyReturnReward } = CmdCode;
    // Any of these responses can change what the selected pack offers, so all of them redraw the
    // whole dialog.
    return onAny([ZeroBuyInfo, ZeroBuy, ZeroBuyDailyReward, ZeroBuyReturnReward], this.updateUI);
  }

  protected override onInitUI(): void {
    for (const [index, tab] of this.tabs.entries()) {
      const row = this.rows[index];
      // Tabs without a pack are hidden and get no click handler, so selectOffer() receives only
      // indexes that have a row.
      tab.visible = row !== undefined;
      if (!row) continue;
      tab.lbTitle.text = row.name;
      tab.on('click', this, () => this.selectOffer(index));
      RPMgr.setNode(tab, zeroMoneyShoppingCtrl.path(`RP_${row.refId}`));
    }
    this.ui.btnConfirm.clickHandler = () => this.confirm();
    void ZeroMoneyShoppingProxy.re.sendZeroBuyInfo();
  }

  /**
   * The order has to match the rows, because both are accessed with the same index.
   */
  private get tabs() {
    const { btnGift1, btnGift2, btnGift3 } = this.ui;
    return [btnGift1, btnGift2, btnGift3];
  }

  /**
   * Relies on at least one pack being for sale, because the index starts at 0.
   */
  private get row(): ZeroBuyRef {
    return this.rows[this.index]!;
  }

  protected override updateUI(): void {
    const { ui, row, index } = this;
    for (const [i, tab] of this.tabs.entries()) {
      tab.imgOn.visible = i === index;
      tab.lbTitle.fontSize = i === index ? 34 : 30;
    }
    // The picture goes by the position of the tab, counted from 1, and not by the refId of the
    // pack.
    ui.imgSk.skin = PathUtil.getZeroOffer(index + 1);
    ui.listReward.array = ItemUtils.design2itemList(row.reward);
    this.showPrice();
    this.showState();
  }

  private showPrice(): void {
    const { ui, row } = this;
    const [price] = ItemUtils.design2itemList(row.cost);
    const [back] = ItemUtils.design2itemList(row.returnReward);
    ui.imgBuy.skin = ui.imgReturn.skin = price?.getItemIcon() ?? '';
    ui.lbBuy.text = price?.count ?? 0;
    ui.lbBuyName.text = row.name;
    // Days count from 1 on the day of purchase, so the wait is one less: 3 days show 2 followed by
    // p854. A pack with 1 day shows p853 without a number.
    ui.lbDay.text = row.days > 1 ? `${row.days - 1}${Language.p854}` : Language.p853;
    ui.lbReturn.text = back?.count ?? 0;
  }

  private showState(): void {
    const { ui, row } = this;
    const { re } = ZeroMoneyShoppingProxy;
    const bought = re.getZeroBuyInfo(row.refId);
    const canTake = re.canTake(row);
    const { p200, p201, w51 } = Language;
    // There are three cases: w51 before the purchase, p201 once the refund is claimed and no daily
    // reward is open, and p200 otherwise, even while the player still has to wait.
    ui.lbConfirm.text = !bought ? w51 : bought.receivedReturnReward && !canTake ? p201 : p200;
    // A bought pack has no price to show, and null tells the button skin so.
    const price = bought ? null : ItemUtils.design2itemList(row.cost)[0];
    setBuyButtonSkin(ui.btnConfirm, price);
    ui.lbConfirm.strokeColor = buttonLabelStrokes[isDiamondPrice(price) ? 'coral' : 'gold'];
    // Before the purchase, only the player level grays the button. A VIP level that is too low
    // shows up as a tip in confirm().
    ui.btnConfirm.gray = bought ? !canTake : GlobalData.player.level < row.limit;
    RPMgr.setIcon(canTake, ui.btnConfirm);
    ui.imgTips.visible = ui.lbTips.visible = row.vipLevel > 0;
    ui.lbTips.text = `VIP${row.vipLevel}`;
    const [back] = ItemUtils.design2itemList(row.returnReward);
    ui.lbCount.text = back?.count ?? 0;
    // An unbought pack has no purchase day to count from, so its time is set to 0 and the box
    // stays hidden.
    const left = bought ? re.timeToReturn(row) : 0;
    const show = (rest: number): void => {
      ui.boxTime.visible = rest > 0;
      ui.lbTime.text = this.timeText(rest);
    };
    // At the end of the countdown, showState() runs again and offers the refund. The callback is
    // passed only while time is left, so a pack without a wait doesn't trigger another redraw.
    countdown(ui.lbTime, TimerUtils.serverTime + left, show, left > 0 ? () => this.showState() : undefined);
  }

  private timeText(left: number): string {
    const { p71, p855, p856 } = Language;
    if (this.row.refId === 1) return TimerUtils.leftTime(left) + p855;
    // Days appear only from a full day on: 25 hours use the pattern with days, 23 hours the one
    // without.
    const pattern = left < TimerUtils.oneDayMilliseconds ? 'hh:mm:ss' : `d${p71}hh:mm:ss`;
    return TimerUtils.leftTime(left, pattern) + p856;
  }

  /**
   * Selects a pack and marks it as seen, which hides its badge. The first pack is already selected when the dialog
   * opens, but not marked as seen. Selecting the second pack therefore marks both.
   */
  private selectOffer(index: number): void {
    // Has to be set before updateUI(), which finds the row through the index.
    this.index = index;
    this.updateUI();
    this.ui.listReward.scrollTo(0);
    // Index 1 gives slice(0, 2), the first two packs. Index 0 gives slice(0, 1) and index 2 gives
    // slice(2, 3), one pack each.
    const seen = this.rows.slice(index === 1 ? 0 : index, index + 1).map(({ refId }) => refId);
    // A missing key counts as new. Filtering by it avoids saving packs again that are already
    // marked.
    const isNews = (id: number): boolean => CommonProxy.re.getJson(newOfferKey(id), true);
    for (const id of seen.filter(isNews)) void CommonProxy.re.sendPlayerAppendInfoSave(newOfferKey(id), 'false', true);
  }

  private async confirm(): Promise<void> {
    // Keeps the row from before the question, so the purchase is for the pack that the question
    // named, whichever tab is selected by then.
    const { row } = this;
    const { btnConfirm } = this.ui;
    const { re } = ZeroMoneyShoppingProxy;
    const { p168, p851, Lang } = Language;
    const { level, vipLevel } = GlobalData.player;
    if (re.getZeroBuyInfo(row.refId)) {
      const day = re.getOpenDay(row);
      // The refund goes first. Daily rewards follow one day per tap, starting with the earliest
      // open day. If neither is available, the tap does nothing.
      if (re.canTakeBack(row)) await submit(btnConfirm, () => re.sendZeroBuyReturnReward(row.refId));
      else if (day) await submit(btnConfirm, () => re.sendZeroBuyDailyReward(row.refId, day));
    } else if (level < row.limit) gameHooks.showTips(format(p851, row.limit));
    else if (vipLevel < row.vipLevel) gameHooks.showTips(p168);
    else {
      const cost = ItemUtils.design2itemList(row.cost);
      const question = format(Lang.lb74, cost[0]?.count ?? 0, cost[0]?.itemName ?? '', row.name);
      if (await confirmCost(cost, question)) await submit(btnConfirm, () => re.sendZeroBuy(row.refId));
    }
  }
}
