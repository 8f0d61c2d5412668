import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { longToNumber } from '#framework/util/longToNumber';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { Dish } from '../GuildFeastRefMgr';

interface Bar {
  readonly lblProg: Label;
  /** Clips the full bar `imgProg` to the progress. */
  readonly panel: Node;
  readonly imgProg: Node;
}

/** Shows how many of the needed items members have donated for a dish. */
export function showProgress({ lblProg, panel, imgProg }: Bar, { refId, count }: Dish): void {
  const progress = longToNumber(GuildFeastProxy.re.getGuildFeastVO().getTask(refId)?.progress);
  lblProg.text = `${progress}/${count}`;
  panel.width = imgProg.width * Math.min(1, progress / count);
}
