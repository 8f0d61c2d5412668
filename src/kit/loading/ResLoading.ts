import { clock } from '#engine/Clock';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { singleton } from '#framework/singleton';
import { DialogMask } from '#framework/view/DialogMask';
import { LayerMgr } from '#framework/view/LayerMgr';

/** Blocks taps while a view's large files are loading. After a delay, it also shows an animation. */
export class ResLoading {
  static get it(): ResLoading {
    return singleton(this);
  }

  private readonly cover = new DialogMask();
  private readonly effect = this.cover.addChild(new Skeleton());

  constructor() {
    this.cover.mouseEnabled = true;
    this.effect.centerX = 0;
    this.effect.centerY = 0;
    this.effect.load('effect/loading/loading.sk');
  }

  show(delay = 400): void {
    LayerMgr.it.topLayer.addChild(this.cover);
    this.look(false);
    this.cover.show(true);
    clock.once(delay, this, this.look, [true]);
  }

  hide(): void {
    clock.clear(this, this.look);
    this.cover.show(false);
  }

  private look(on: boolean): void {
    this.effect.visible = on;
    this.cover.setAlpha(on ? 0.3 : 0);
  }
}
