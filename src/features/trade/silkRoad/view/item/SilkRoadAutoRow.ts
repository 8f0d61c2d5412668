import type { CmdSilkRoadDealResult } from '#protocol/net';
import { SilkRoadAutoRowUI } from '#ui/silkRoad/item/SilkRoadAutoRow';
import type { eAutoTradeEnd } from './SilkRoadAutoEndItem';

/** Entry in the results of the automatic trade: the trade in one town, or the reason why the automatic trade ended. */
export type AutoTradeEntry =
  { readonly result: CmdSilkRoadDealResult; readonly firstCity: number } | { readonly end: eAutoTradeEnd };

/** Row in the results of the automatic trade: the trade in one town, or the reason why the trade ended. */
export class SilkRoadAutoRow extends SilkRoadAutoRowUI {
  set dataSource(entry: AutoTradeEntry) {
    const isEnd = 'end' in entry;
    this.step.visible = !isEnd;
    this.end.visible = isEnd;
    if (isEnd) this.end.show(entry.end);
    else this.step.show(entry.result, entry.firstCity);
  }
}
