import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CommonRestoreUI } from '#ui/vip/CommonRestore';
import { VipProxy } from '../VipProxy';

const { VipModuleChallengeCountList, VipModuleChallengeCountBc, VipBuyModuleChallengeCount } = CmdCode;

/** Countdown below the counter of an item, such as postcards, until the player gets the next item for free. */
export class CommonRestore extends CommonRestoreUI {
  private itemId = 0;

  constructor() {
    super();
    this.centerX = 12;
    this.bottom = -this.height;
    this.visible = false;
    AppFacade.it.listen(
      this,
      onAny([VipModuleChallengeCountList, VipModuleChallengeCountBc, VipBuyModuleChallengeCount], this.start),
    );
  }

  setData(itemId: number, onReady?: (control: this) => void): void {
    this.itemId = itemId;
    this.start();
    onReady?.(this);
  }

  setColor(fontSize: number, color: string, stroke: number, strokeColor: string): void {
    Object.assign(this.lbTime, { fontSize, color, stroke, strokeColor });
  }

  private start(): void {
    const end = VipProxy.re.getModuleLeftRestoreTime(this.itemId);
    this.visible = end > TimerUtils.serverTime;
    if (!this.visible) return;
    const show = (left: number): void => {
      this.lbTime.text = TimerUtils.leftTime(left);
    };
    // When the countdown ends, hide it, or restart it if the server has already sent a later time.
    countdown(this, end, show, () => this.start());
  }
}
