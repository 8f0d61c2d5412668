import { clock } from '#engine/Clock';
import { BaseManager } from '#framework/BaseManager';
import { singleton } from '#framework/singleton';
import { DialogMask } from '#framework/view/DialogMask';
import { LayerMgr } from '#framework/view/LayerMgr';

/** Invisible cover that blocks all taps, for example during an animation. */
class Cover extends DialogMask {
  constructor() {
    super();
    this.mouseEnabled = true;
  }

  override show(on: boolean): void {
    super.show(on);
    if (on) LayerMgr.it.topLayer.addChild(this);
  }
}

export class EmptyDialog extends BaseManager {
  private readonly cover = new Cover();

  show(): void {
    this.cover.show(true);
  }

  hide(): void {
    this.cover.show(false);
  }
}

/** Blocks all taps for a moment, so that the tap that closed a view doesn't also hit the view below. */
export class LockManager {
  static get it(): LockManager {
    return singleton(this);
  }

  private readonly cover = new Cover();

  /** Blocks taps for `duration` milliseconds. If taps are already blocked, the time starts again. */
  lockTime(duration = 500): void {
    this.cover.show(true);
    clock.once(duration, this, this.releaseLock);
  }

  private releaseLock(): void {
    this.cover.show(false);
  }
}
