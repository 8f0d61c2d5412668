import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { Timeline } from '#engine/Timeline';
import { countdown } from '#framework/time/countdown';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import { BuildingRandomAnimationBoxUI } from '#ui/building/item/BuildingRandomAnimationBox';
import type { BuildingRandomEventInfoVO } from '../../BuildingRandomEventInfoVO';

/** Bobbing bubble over a shop where a visitor makes a special offer. A tap opens the offer. */
export class BuildingRandomAnimationBox extends BuildingRandomAnimationBoxUI {
  private record!: BuildingRandomEventInfoVO;
  private readonly bobbing = new Timeline()
    .to(this.imgLihe, { y: 26 }, 700, { ease: ease.quadInOut })
    .to(this.imgLihe, { y: 34 }, 700, { ease: ease.quadInOut });

  constructor() {
    super();
    this.on('click', this, this.onTap);
  }

  setData(record: BuildingRandomEventInfoVO): void {
    this.record = record;
    this.imgIcon.skin = PathUtil.getSystemIcon(record.ref?.icon ?? '');
    this.playAni();
    this.boxTime.visible = record.expiredTime !== -1;
    if (!this.boxTime.visible) return;
    countdown(this, record.expiredTime, (left) => {
      this.labTime.text = TimerUtils.leftTime(left, 'hh:mm:ss');
    });
  }

  show(parent: Node, x: number, y: number): void {
    parent.addChild(this).pos(x, y);
  }

  playAni(): void {
    this.bobbing.play(true);
  }

  pauseAni(): void {
    this.bobbing.stop();
  }

  private onTap(tap: PointerEvent): void {
    tap.stopPropagation();
    pushView(this, 'ShopPromoteDialog', [this.record]);
  }

  protected override onDestroy(): void {
    this.bobbing.destroy();
  }
}
