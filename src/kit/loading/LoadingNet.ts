import { OVERTIME_COUNT } from '#framework/constants';
import { singleton } from '#framework/singleton';
import { LayerManager } from '#framework/view/LayerManager';
import { Loading } from '#framework/view/Loading';
import { runIdleCallbacksSoon } from '#framework/view/whenIdle';

const SPINNER_AFTER = 1600;

/** Overlay that blocks taps while requests are running. Disappears after a timeout if a request is never answered. */
export class LoadingNet extends Loading {
  static get it(): LoadingNet {
    return singleton(this);
  }

  constructor() {
    super(true, SPINNER_AFTER);
    LayerManager.loadLayer.addChild(this);
  }

  override show(on: boolean): void {
    super.show(on);
    if (on) this.timer(OVERTIME_COUNT, this.clear);
  }

  override clear(): void {
    super.clear();
    this.clearTimer(this.clear);
    runIdleCallbacksSoon();
  }
}
