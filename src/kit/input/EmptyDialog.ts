import { clock } from '#engine/Clock';
import { BaseManager } from '#framework/BaseManager';
import { singleton } from '#framework/singleton';
import { DialogMask } from '#framework/view/DialogMask';
import { LayerMgr } from '#framework/view/LayerMgr';

/** Takes every tap, unseen, while something moves. */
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

/** So that the tap that closed something doesn't reach what lay below. */
export class LockManager {
  static get it(): LockManager {
    return singleton(this);
  }

  private readonly cover = new Cover();

  /** Asked again, the time starts anew. */
  lockTime(duration = 500): void {
    this.cover.show(true);
    clock.once(duration, this, this.releaseLock);
  }

  private releaseLock(): void {
    this.cover.show(false);
  }
}
