import type { CmdSilkRoadDealResult } from '#protocol/net';
import { SilkRoadAutoRowUI } from '#ui/silkRoad/item/SilkRoadAutoRow';
import type { eEnd } from './SilkRoadAutoEndItem';

/** A step of a run, or its end. */
export type Entry = { readonly result: CmdSilkRoadDealResult; readonly firstCity: number } | { readonly end: eEnd };

export class SilkRoadAutoRow extends SilkRoadAutoRowUI {
  set dataSource(entry: Entry) {
    const isEnd = 'end' in entry;
    this.step.visible = !isEnd;
    this.end.visible = isEnd;
    if (isEnd) this.end.show(entry.end);
    else this.step.show(entry.result, entry.firstCity);
  }
}
