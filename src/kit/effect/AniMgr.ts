import type { Animation } from '#engine/ani/Animation';
import type { Node } from '#engine/Node';
import { single } from '#framework/single';
import { DisplayUtils } from './DisplayUtils';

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
