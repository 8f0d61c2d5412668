import type { Animation } from '#engine/ani/Animation';
import type { Node } from '#engine/Node';
import { singleton } from '#framework/singleton';
import { DisplayUtils } from './DisplayUtils';

/** Frame animations by their name. */
export class AniMgr {
  static get it(): AniMgr {
    return singleton(this);
  }

  /** Plays until its parent goes, or until it is given back. With a pause, it rests on its first picture in between. */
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
