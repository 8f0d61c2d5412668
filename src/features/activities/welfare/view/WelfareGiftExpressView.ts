/*
 * Shows the day's timed gifts and lets the player claim the one that is open. The `now` getter
 * derives the current or next gift from the server time and the claimed ids in `WelfareProxy`, and
 * both drawing and tapping use it. Server answers redraw the view, and so does the end of the
 * countdown, which also asks the server for fresh data and thereby leads from one gift to the
 * next.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { ShakeUtils } from '#kit/effect/ShakeUtils';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { WelfareGiftExpressViewUI } from '#ui/welfare/WelfareGiftExpressView';
import { WelfareProxy } from '../WelfareProxy';
import { type GlobalTalentGiftRef, GlobalTalentGiftRefMgr } from '../WelfareRefs';
import { findTimedGift, parseGiftHours } from '../WelfareRules';

const TAKEN = 'ui/common/gg_81.png';

/** Timed gifts: several times a day, a gift can be claimed for some hours. */
export class WelfareGiftExpressView extends view(WelfareGiftExpressViewUI, eOpenRefId.giftExpress) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.GlobalTalentSignForInfo, CmdCode.GlobalTalentSignFor], this.updateUI);
  }

  protected override onInitUI(): void {
    const { boxSign, boxGift } = this.ui;
    boxSign.renderHandler = showHours;
    boxGift.on('click', this, this.signFor);
    void WelfareProxy.re.sendGlobalTalentSignForInfo();
  }

  /**
   * Calculated anew on each access, because the result depends on the time. Null if the gift table
   * is empty.
   */
  private get now() {
    const elapsed = TimerUtils.serverTime - TimerUtils.getNowZeroPoint();
    const now = findTimedGift(GlobalTalentGiftRefMgr.it.getAllRefs(), elapsed);
    // An open gift is still returned after it has been claimed, so `isOpen` alone isn't enough to
    // allow a claim.
    return now && { ...now, canTake: now.isOpen && !isTaken(now.gift) };
  }

  protected override updateUI(): void {
    const { boxSign, boxCountdown, lbCountdown, boxGift, imgGift, lbGift } = this.ui;
    boxSign.array = GlobalTalentGiftRefMgr.it.getAllRefs();
    const { now } = this;
    if (!now) return;
    const [item] = ItemUtils.design2itemList(now.gift.reward);
    imgGift.skin = item?.getItemIcon() ?? '';
    lbGift.text = item ? `${item.itemName} x${item.count}` : '';
    if (now.canTake) ShakeUtils.shake(boxGift, -4, 4);
    else ShakeUtils.stopShake(boxGift);
    // While a gift is open the countdown is hidden, but it keeps running, since its end is what
    // redraws the view when the gift closes.
    boxCountdown.visible = !now.isOpen;
    const show = (left: number): void => {
      lbCountdown.text = TimerUtils.leftTime(left);
    };
    // `until` counts from midnight, so adding midnight's timestamp gives the end time. For
    // "43200_50400" it is 43,200,000 before the gift opens and 50,400,001 while it is open. After
    // the last gift it lies beyond 24 hours and points to the next day.
    countdown(boxGift, TimerUtils.getNowZeroPoint() + now.until, show, () => {
      this.updateUI();
      void WelfareProxy.re.sendGlobalTalentSignForInfo();
    });
  }

  private signFor(): void {
    const { now } = this;
    // The state is checked again at the tap, as the gift may have closed or been claimed since the
    // view was drawn. The tip covers both cases, and also an empty table.
    if (now?.canTake) void submit(this.ui.boxGift, () => WelfareProxy.re.sendGlobalTalentSignFor(now.gift.refId));
    else UIHelper.showTips(Language.p844);
  }
}

interface HoursCell {
  readonly lbTime: Label;
  readonly imgIcon: Image;
  readonly imgTake: Image;
}

/**
 * Used for the large gift and for the cells of the list, so that both agree on what has been
 * claimed.
 */
const isTaken = ({ refId }: GlobalTalentGiftRef): boolean => WelfareProxy.re.signForRefIds.includes(refId);

function showHours({ lbTime, imgIcon, imgTake }: HoursCell, index: number): void {
  // `index` comes from the list that `updateUI` fills with this same array, so the row exists.
  const row = GlobalTalentGiftRefMgr.it.getAllRefs()[index]!;
  const [item] = ItemUtils.design2itemList(row.reward);
  // "43200_50400" becomes 43,200,000 and 50,400,000 milliseconds, which are formatted separately
  // and joined with a hyphen.
  lbTime.text = parseGiftHours(row.rewardTime)
    .map((time) => TimerUtils.leftTime4(time, 'hh:mm'))
    .join('-');
  imgIcon.skin = item?.getItemIcon() ?? '';
  imgTake.skin = isTaken(row) ? TAKEN : '';
}
