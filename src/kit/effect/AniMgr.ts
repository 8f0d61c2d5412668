import type { Animation } from '#engine/ani/Animation';
import type { Node } from '#engine/Node';
import { singleton } from '#framework/singleton';
import { DisplayUtils } from './DisplayUtils';

/** Plays frame animations by name. */
export class AniMgr {
  static get it(): AniMgr {
    return singleton(this);
  }

  /**
   * Repeats an animation until its parent is destroyed or `recycleUiAni` is called. Before each repetition, the first
   * frame is shown for `pause` milliseconds.
   */
  addAni(name: string, parent: Node, pause = 0): Animation {
    const animation = DisplayUtils.playAniByName(name, parent, pause === 0, false);
    if (pause > 0) {
      animation.on('complete', animation, () => {
        animation.index = 0;
        animation.timer(pause, () => animation.play());
      });
    }
    return animation;
  }

  recycleUiAni(animation: Animation | null): void {
    animation?.destroy();
  }
}
