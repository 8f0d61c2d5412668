import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ObservatoryBuildingItemUI } from '#ui/observatory/item/ObservatoryBuildingItem';
import type { ObservatoryFeastVO } from '../../ObservatoryFeastVO';

/** A player's feast in the list of an observatory's feasts, with a button to join. */
export class ObservatoryBuildingItem extends ObservatoryBuildingItemUI {
  set dataSource(feast: ObservatoryFeastVO) {
    const { playerDesc } = feast;
    this.head.setData(playerDesc?.playerPersonality ?? []);
    this.head.leadTo(feast.playerId);
    this.lblName.text = playerDesc?.nickname ?? '';
    this.lblGift.text = `${feast.getSurplusGift()}`;
    this.lblGuest.text = `${feast.giftCount}`;
    for (const button of [this.btnJoin, this.btnJoin1])
      button.clickHandler = () => AppFacade.it.tell(NotifyName.ObservatoryFeastOpen, feast);
    this.showTime(feast);
  }

  private showTime(feast: ObservatoryFeastVO): void {
    const isOn = feast.isOpening();
    this.btnJoin.visible = isOn && feast.canReward;
    this.btnJoin1.visible = isOn && !feast.canReward;
    stopCountdown(this);
    if (!isOn) this.lblTime.text = Language.p181;
    else
      countdown(
        this,
        feast.getEndTime(),
        (left) => {
          this.lblTime.text = TimerUtils.leftTime(left);
        },
        () => this.showTime(feast),
      );
  }
}
