/*
 * Shows one feast, passed as the view's argument, together with the player's own gift quota from
 * the activity record. `begin` sets up what stays the same, such as skin, outfit and buttons,
 * while `show` redraws what changes. Two countdowns run side by side, one to the end of the feast
 * and one to the next invitation. Each calls `updateUI` when it ends, so that the buttons are
 * worked out again.
 */
import { GlobalData } from '#data/player/GlobalData';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { ObservatoryFeastUI } from '#ui/observatory/ObservatoryFeast';
import type { ObservatoryFeastVO } from '../ObservatoryFeastVO';
import { ObservatoryProxy } from '../ObservatoryProxy';
import { ObservatoryUtils } from '../ObservatoryUtils';
import type { ObservatoryVO } from '../ObservatoryVO';
import { ObservatoryPage } from './ObservatoryPage';

/** A player's feast: guests can take a gift, the host can invite others. */
export class ObservatoryFeast extends view(ObservatoryFeastUI, 0, ObservatoryPage)<ObservatoryFeastVO> {
  /**
   * The argument here is a feast, not an id, so the base class's version would return the wrong
   * value.
   */
  protected override getActivityId(): string {
    return this.args.activityId;
  }

  protected override begin({ refMgr }: ObservatoryVO): void {
    const { boxFemale, btnInvite, btnReward, imgBg, lblTxt1, lblTxt2 } = this.ui;
    const { activityId, clothingRefIds, playerId } = this.args;
    const { type } = refMgr.getConfigRef();
    ObservatoryUtils.setViewSkin(type, imgBg);
    ObservatoryUtils.setLabelColor7(type, lblTxt1);
    ObservatoryUtils.setLabelColor8(type, lblTxt2);
    void boxFemale.wear(clothingRefIds);
    this.setFemaleBg(clothingRefIds);
    const { re } = ObservatoryProxy;
    btnReward.clickHandler = () => submit(btnReward, () => re.sendObservatoryFeastGetGift(activityId, playerId));
    btnInvite.clickHandler = () => submit(btnInvite, () => this.invite(activityId));
    // Request the current number of guests: only the host gets broadcasts about it.
    void re.sendObservatoryFeastList(activityId);
  }

  /**
   * The tip appears only after the request succeeds. A failure skips it and passes to `submit`.
   */
  private async invite(activityId: string): Promise<void> {
    await ObservatoryProxy.re.sendObservatoryFeastInvite(activityId);
    gameHooks.showTips(Language.m114);
  }

  protected override show(record: ObservatoryVO): void {
    const { ui, args: feast } = this;
    const { giftGetCount } = record.refMgr.getConfigRef();
    const { canReward, playerDesc } = feast;
    // The host's description can be missing; the head and the name then get empty values.
    ui.head.setData(playerDesc?.playerPersonality ?? []);
    ui.head.leadTo(feast.playerId);
    ui.lblName.text = playerDesc?.nickname ?? '';
    ui.lblGift.text = `${feast.getSurplusGift()}`;
    ui.lblGuest.text = `${feast.giftCount}`;
    // If `canReward` is false, the button stays visible but disabled, next to `imgReward`.
    // Otherwise it needs some quota: with a limit of 5 and 5 gifts taken, it is hidden.
    ui.btnReward.visible = !canReward || record.feastGiftCount < giftGetCount;
    ui.btnReward.disabled = !canReward || !feast.isOpening();
    ui.imgReward.visible = !canReward;
    this.showTime();
    this.showInvitation();
  }

  private showTime(): void {
    const { lblTime } = this.ui;
    // Must come before the text is set: a countdown still running would overwrite the closing
    // text.
    stopCountdown(lblTime);
    if (!this.args.isOpening()) lblTime.text = Language.p181;
    else
      countdown(
        lblTime,
        this.args.getEndTime(),
        (left) => {
          lblTime.text = TimerUtils.leftTime(left);
        },
        () => this.updateUI(),
      );
  }

  /** Shows the invitation button to the host, with a countdown until the next invitation is allowed. */
  private showInvitation(): void {
    const { btnInvite, imgCd, lblCd } = this.ui;
    const { args: feast } = this;
    const next = feast.getNextInvitation();
    // A wait applies only while the feast is open and the next allowed time is still ahead. Once
    // that time is reached, the redraw gives false here and enables the button.
    const mustWait = feast.isOpening() && next > TimerUtils.serverTime;
    btnInvite.visible = feast.playerId === GlobalData.player.playerId;
    btnInvite.disabled = mustWait;
    imgCd.visible = mustWait;
    // This countdown is tied to `imgCd` and the feast's own to `lblTime`, so stopping one leaves
    // the other running.
    stopCountdown(imgCd);
    if (mustWait)
      countdown(
        imgCd,
        next,
        (left) => {
          lblCd.text = TimerUtils.leftTime(left);
        },
        () => this.updateUI(),
      );
  }
}
