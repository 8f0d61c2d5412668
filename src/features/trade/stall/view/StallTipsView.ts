import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import type { CmdKFStallTip } from '#protocol/net';
import { StallTipsViewUI } from '#ui/stall/StallTipsView';

const [ROW_HEIGHT, MAX_ROWS] = [208, 3];

/** Report of what has happened at the player's stalls: attacks, and teams whose time is over. */
export class StallTipsView extends view(StallTipsViewUI, eOpenRefId.stall)<readonly CmdKFStallTip[]> {
  protected override updateUI(): void {
    const { list } = this.ui;
    list.height = ROW_HEIGHT * Math.min(MAX_ROWS, this.args.length);
    list.array = this.args;
  }
}
