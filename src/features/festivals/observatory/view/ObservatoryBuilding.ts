/*
 * Requests the feast list on opening, then draws everything from the activity record. The player's
 * own part comes from three facts: whether the own feast is running, whether one can be held, and
 * whether one was held before. They decide between the countdown, the suit progress and the
 * button's state. When the countdown ends, the view redraws itself, which moves the button on to
 * its next state.
 */
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { whilePlaying } from '#features/activities/activity/view/whilePlaying';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { EmptyTip } from '#kit/list/EmptyTip';
import { ObservatoryBuildingUI } from '#ui/observatory/ObservatoryBuilding';
import { holdFeast } from '../holdFeast';
import { ObservatoryProxy } from '../ObservatoryProxy';
import { ObservatoryUtils } from '../ObservatoryUtils';
import type { ObservatoryVO } from '../ObservatoryVO';
import { ObservatoryPage } from './ObservatoryPage';

const [SHORT, WHOLE] = ['#ff4e4e', '#59af4e'];

/** List of the feasts in an observatory, with the player's own feast or the progress towards holding one. */
export class ObservatoryBuilding extends view(ObservatoryBuildingUI, 0, ObservatoryPage)<string> {
  protected override begin({ activityId, refMgr }: ObservatoryVO): void {
    ObservatoryUtils.setViewSkin(refMgr.getConfigRef().type, this.ui.imgBg);
    // The result is not used here: `show` reads the feasts from the record.
    void ObservatoryProxy.re.sendObservatoryFeastList(activityId);
  }

  protected override show(record: ObservatoryVO): void {
    const { lblGift, lblGiftAll, list } = this.ui;
    const { giftGetCount } = record.refMgr.getConfigRef();
    const feasts = record.getFeastVOs();
    list.array = feasts;
    EmptyTip.checkTip(feasts.length === 0, Language.m103, list.parent!);
    // Never shows a negative number: with a limit of 5 and 6 gifts taken, it reads 0.
    lblGift.text = `${Math.max(0, giftGetCount - record.feastGiftCount)}`;
    lblGiftAll.text = `/${giftGetCount}`;
    this.showOwn(record);
  }

  private showOwn(record: ObservatoryVO): void {
    const { boxSuit, btnAction, imgTime, lblTime } = this.ui;
    const own = record.getFeastVO(GlobalData.player.playerId);
    // Also false if the player has no feast in the record.
    const isOn = !!own?.isOpening();
    const canHold = ObservatoryProxy.re.isCanOpenFeast(record);
    // Either source is enough: the flag of the record or a feast of the player in the list.
    const wasHeld = record.feastOpen || own !== undefined;
    // Stop the old countdown first. If the feast is no longer running, no new one replaces it, and
    // it would go on writing to the label.
    stopCountdown(lblTime);
    imgTime.visible = isOn;
    // The suit progress is for players who have held no feast and cannot hold one yet. In all
    // other cases the button takes its place.
    boxSuit.visible = !wasHeld && !canHold;
    btnAction.visible = !boxSuit.visible;
    // A feast that was held and is over leaves a disabled button. A running feast can be entered,
    // and a feast not yet held can be started.
    btnAction.disabled = wasHeld && !isOn;
    btnAction.label = isOn ? Language.m102 : wasHeld ? Language.p181 : Language.m101;
    btnAction.clickHandler = isOn
      ? () => AppFacade.it.tell(NotifyName.ObservatoryFeastOpen, own)
      : whilePlaying(record, () => holdFeast(record.activityId, this.mediatorName));
    RPMgr.setIcon(canHold, btnAction);
    if (own && isOn) {
      const tell = (left: number): void => {
        lblTime.text = TimerUtils.leftTime(left);
      };
      countdown(lblTime, own.getEndTime(), tell, () => this.updateUI());
    }
    this.showSuit(record);
  }

  private showSuit({ refMgr }: ObservatoryVO): void {
    const { lblAll, lblOwned, lblSuit } = this.ui;
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(refMgr.getConfigRef().suitRefId);
    // An unknown suit counts as one without pieces, so the total reads "/0".
    const pieces = suit?.clothingRefIds ?? [];
    const owned = DressUtil.countOwned(pieces);
    lblSuit.text = suit?.name ?? '';
    lblOwned.text = `${owned}`;
    // With 3 of 5 pieces the number has the colour `SHORT`, with 5 of 5 the colour `WHOLE`.
    lblOwned.color = owned < pieces.length ? SHORT : WHOLE;
    lblAll.text = `/${pieces.length}`;
  }
}
