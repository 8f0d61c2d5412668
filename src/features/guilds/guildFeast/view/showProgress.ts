import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { longToNumber } from '#framework/util/longToNumber';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { Dish } from '../GuildFeastRefMgr';

interface Bar {
  readonly lblProg: Label;
  /** The window onto the full bar. */
  readonly panel: Node;
  readonly imgProg: Node;
}

/** How much of a dish was brought. */
export function showProgress({ lblProg, panel, imgProg }: Bar, { refId, count }: Dish): void {
  const progress = longToNumber(GuildFeastProxy.re.getGuildFeastVO().getTask(refId)?.progress);
  lblProg.text = `${progress}/${count}`;
  panel.width = imgProg.width * Math.min(1, progress / count);
}
