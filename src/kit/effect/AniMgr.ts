import { Animation } from '#engine/ani/Animation';
import { type Callback, call } from '#engine/Handler';
import type { Node } from '#engine/Node';
import { single } from '#framework/single';

/** Frame animations by their name. */
export class AniMgr {
  static get it(): AniMgr {
    return single(this);
  }

  /** Plays until its parent goes, or until it is given back. */
  addAni(name: string, parent: Node): Animation {
    return DisplayUtils.playAniByName(name, parent, true);
  }

  recycleUiAni(animation: Animation | null): void {
    animation?.destroy();
  }
}

export const DisplayUtils = {
  /** Without `plays` it stands on its second frame. The end is told in every case. */
  playAni(path: string, parent: Node, loop = false, removes = true, ended?: Callback | null, plays = true): Animation {
    const animation = parent.addChild(new Animation());
    animation.load(path, () => plays || animation.stopAt(1));
    if (plays) animation.play(0, loop);
    if (removes || ended) {
      animation.once('complete', animation, () => {
        if (removes && !loop) animation.destroy();
        call(ended);
      });
    }
    return animation;
  },

  playAniByName: (name: string, parent: Node, loop = false, removes = true, ended?: Callback | null): Animation =>
    DisplayUtils.playAni(`ani/${name}.ani`, parent, loop, removes, ended),
};
