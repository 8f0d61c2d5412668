import type { Node } from '#engine/Node';
import { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';

const TICK = 'tick';

/** Shows or removes a tick in the corner of a tab, which marks the tab as completed. */
export function markTabDone(tab: Node, isDone: boolean): void {
  tab.getChildByName(TICK)?.destroy();
  if (!isDone) return;
  const mark = tab.addChild(new Image());
  Object.assign(mark, { name: TICK, skin: PathUtil.redPointFinishIcon, width: 40, height: 35, right: 4, top: -6 });
}
