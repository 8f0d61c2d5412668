import { Animation } from '#engine/ani/Animation';
import { type Callback, call } from '#engine/Handler';
import type { Node } from '#engine/Node';

export const DisplayUtils = {
  /** Without `plays` it stands on its second frame. The end is told in every case. */
  playAni(path: string, parent: Node, loop = false, removes = true, ended?: Callback | null, plays = true): Animation {
    const animation = parent.addChild(new Animation());
    animation.load(path, () => plays || animation.stopAt(1));
    if (plays) animation.play(0, loop);
    animation.once('complete', animation, () => {
      if (removes && !loop) animation.destroy();
      call(ended);
    });
    return animation;
  },

  playAniByName: (name: string, parent: Node, loop = false, removes = true, ended?: Callback | null): Animation =>
    DisplayUtils.playAni(`ani/${name}.ani`, parent, loop, removes, ended),
};
