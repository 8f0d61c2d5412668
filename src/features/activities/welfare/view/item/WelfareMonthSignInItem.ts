/*
 * Draws one day of the monthly sign-in and handles taps on it. `setData` derives the state from
 * the table row and the player's progress, `showState` turns it into text and images, and `onTap`
 * uses the same state to choose between signing in, buying a missed day, claiming the second gift
 * and showing item details. A claim doesn't change the cell directly: the server's answer makes
 * the parent view redraw the list, which calls `setData` again.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { ActivityCopyPriceRefMgr } from '#data/ref/tables/CommonRefs';
import { ease } from '#engine/ease';
import { markup } from '#engine/text/markup';
import { eActivityCopyPrice } from '#framework/enums/activities';
import { ItemColor } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import { WelfareMonthSignInItemUI } from '#ui/welfare/item/WelfareMonthSignInItem';
import { WelfareProxy } from '../../WelfareProxy';
import type { MonthSignInRef } from '../../WelfareRefs';
import {
  daysBoughtToday,
  eMonthSignlnSignInAgain,
  eMonthSignlnState,
  eMonthSignlnSendState as send,
  signInDayOf,
  signInStateOf,
} from '../../WelfareRules';

const { CAN_RECEIVE, SIGNATURE, CONTINUE_RECEIVE, SIGNAED } = eMonthSignlnState;
/**
 * Text colour of each day that isn't taken, including claimable and missed ones.
 */
const TO_COME = '#9b7530';
const TAKEN = '#b7946f';
const STAMP_MS = 260;

export class WelfareMonthSignInItem extends WelfareMonthSignInItemUI {
  private row: MonthSignInRef | null = null;
  private item: ItemVO | undefined;
  private state = eMonthSignlnState.NO_TO_RECEIVE;

  constructor() {
    super();
    this.on('click', this, this.onTap);
  }

  setData(row: MonthSignInRef, isFirstTint: boolean): void {
    const month = WelfareProxy.re.monthSignInInfoVO;
    if (!month) return;
    // Must be read before `row` and `state` are overwritten. Comparing the row keeps the stamp
    // from playing when the list gives this cell to another day.
    const wasOpen = this.row === row && (this.state === CAN_RECEIVE || this.state === SIGNATURE);
    this.row = row;
    this.state = signInStateOf(row.refId, month);
    [this.item] = ItemUtils.design2itemList(row.reward);
    this.imgBg.skin = isFirstTint ? 'ui/welfare/mothSignIn/qd_2.png' : 'ui/welfare/mothSignIn/qd_4.png';
    this.imgOrder.skin = PathUtil.getItemQualityBg(this.item?.order ?? 1);
    this.imgIcon.skin = this.item?.getItemIcon() ?? '';
    this.lblNum.text = `x${this.item?.count ?? 0}`;
    this.showState();
    // Plays the stamp when a claimable or purchasable day has just become taken. It relies on
    // `showState` having updated `imgTake.visible`. Claiming the second gift plays nothing, as the
    // day wasn't in one of these two states before.
    if (wasOpen && this.imgTake.visible)
      this.imgTake.sway.from({ scaleX: 2.4, scaleY: 2.4, rotation: -20 }, STAMP_MS, ease.backOut);
  }

  private get canSignAgain(): boolean {
    // True once the player has paid and the second gift hasn't been claimed yet. This belongs to
    // the player's progress, not to this day, so it has to be combined with the cell's own state.
    return WelfareProxy.re.monthSignInInfoVO?.signInAgain === eMonthSignlnSignInAgain.IS_CHECK_IN;
  }

  /**
   * `CONTINUE_RECEIVE` has two looks. Before a payment the day appears taken, although a tap still
   * offers the second gift; after a payment it appears open. Requires `row`, which `setData` sets
   * first.
   */
  private showState(): void {
    const { state, canSignAgain } = this;
    const isTaken = state === SIGNAED || (state === CONTINUE_RECEIVE && !canSignAgain);
    const isOpen = state === CAN_RECEIVE || state === SIGNATURE || (state === CONTINUE_RECEIVE && canSignAgain);
    const { w7, p201, p821, signAgain } = Language;
    // Ids run on across rounds, so row 31 is labelled as day 1.
    const day = StringUtil.format(w7, signInDayOf(this.row!.refId));
    // `isOpen` is checked together with `canSignAgain` so that days still to come keep their day
    // number while a second gift is waiting.
    this.lbTip.text = isTaken ? p201 : state === SIGNATURE ? p821 : isOpen && canSignAgain ? signAgain : day;
    this.lbTip.color = isTaken ? TAKEN : TO_COME;
    this.imgMask.visible = isTaken;
    this.imgTake.visible = isTaken;
    this.boxEffect.visible = isOpen;
  }

  private onTap(): void {
    const { item, state } = this;
    if (!item) return;
    // The third branch takes the completed and unavailable days, which only show details of the
    // item. What remains is `CONTINUE_RECEIVE`, where a payment decides between claiming the gift
    // and offering it.
    if (state === CAN_RECEIVE) this.sign(send.FREE_CHECK_IN);
    else if (state === SIGNATURE) void this.makeUp();
    else if (state !== CONTINUE_RECEIVE) UIHelper.showItemGetWay(item, 'WelfareMonthSignInView');
    else if (this.canSignAgain) this.sign(send.ONCE_AGAIN);
    else this.offerAgain();
  }

  private sign(type: send): void {
    void submit(this, () => WelfareProxy.re.sendMonthSignIn(type));
  }

  /** Signs in for a missed day if the player accepts the price. Further purchases on the same day cost more. */
  private async makeUp(): Promise<void> {
    // Progress exists here, because a cell can only become purchasable in `setData` after that
    // check. With day 2 free today and day 3 already bought, `bought` is 3 - 2 = 1, so the price
    // of the second purchase is looked up.
    const bought = daysBoughtToday(WelfareProxy.re.monthSignInInfoVO!);
    const row = ActivityCopyPriceRefMgr.it.getActivityCopyPriceRefOfTimeAndType(bought + 1, eActivityCopyPrice.signIn);
    const [price] = ItemUtils.design2itemList(row?.cost);
    // Without a price for this purchase nothing is sent, so a missing table row can't turn into a
    // free sign-in request.
    if (price && (await confirmCost([price], Language.p224))) this.sign(send.SUPPLEMENTARY_SIGNATURE);
  }

  /** Offers to open the payment page: after any payment, today's gift can be claimed a second time. */
  private offerAgain(): void {
    // The sentence comes in five parts so that the second and fourth can be coloured.
    const { p823, p824, p825, p826, p827 } = Language;
    const green = (text: string) => HtmlTextUtil.color(text, ItemColor[2]!);
    const question = markup`${p823}${green(p824)}${p825}${green(p826)}${p827}`;
    UIHelper.showConfirmView(question, () => UIHelper.showRechargeDiamondView());
  }
}
