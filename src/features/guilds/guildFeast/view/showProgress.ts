import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { longToNumber } from '#framework/util/longToNumber';
import { GuildFeastProxy } from '../GuildFeastProxy';
import type { Dish } from '../GuildFeastRefMgr';

interface Bar {
  readonly lblProg: Label;
  /** Clips the progress bar `imgProg` to the share of items that members have already donated. */
  readonly panel: Node;
  readonly imgProg: Node;
}

/** Shows the donations for a dish of the guild feast: how many items were donated, and how many are needed. */
export function showProgress({ lblProg, panel, imgProg }: Bar, { refId, count }: Dish): void {
  const progress = longToNumber(GuildFeastProxy.re.getGuildFeastVO().getTask(refId)?.progress);
  lblProg.text = `${progress}/${count}`;
  panel.width = imgProg.width * Math.min(1, progress / count);
}
