import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { CmdBargainFastFinishRspMsg } from '#protocol/net';
import { BargainFastRewardViewUI } from '#ui/bargain/BargainFastRewardView';
import { BargainRewardItem } from './item/BargainRewardItem';

const COME_MS = 400;
const ROOM_MS = 300;
const GAP = 10;
/** Maximum height of the list in pixels. Longer lists scroll. */
const MAX_LIST_HEIGHT = 700;

/** Rewards for instantly finishing a deal one or more times, with a row for each time. */
export class BargainFastRewardView extends view(BargainFastRewardViewUI, eOpenRefId.acquisition)<
  readonly [answer: CmdBargainFastFinishRspMsg]
> {
  private coming: readonly BargainRewardItem[] = [];
  private rows: readonly BargainRewardItem[] = [];

  protected override updateUI(): void {
    const { panelRuns } = this.ui;
    panelRuns.destroyChildren();
    panelRuns.mouseEnabled = false;
    this.rows = [];
    this.coming = this.args[0].reward.map((run, i) => {
      const row = panelRuns.addChild(new BargainRewardItem());
      row.update(run, i + 1);
      row.x = -row.width;
      return row;
    });
    const height = this.coming.reduce((sum, row) => sum + row.height + GAP, 0);
    panelRuns.height = Math.min(height, MAX_LIST_HEIGHT);
    this.setTitle(Language.p260);
    this.showNext();
  }

  private showNext(): void {
    const { panelRuns } = this.ui;
    const row = this.coming[this.rows.length];
    if (!row) {
      panelRuns.mouseEnabled = undefined;
      return;
    }
    this.rows = [row, ...this.rows];
    // Add up the heights of the rows. Their current positions can't be used, because the rows may still be moving.
    let y = 0;
    for (const one of this.rows) {
      if (one !== row) tween(one, { y }, ROOM_MS);
      y += one.height + GAP;
    }
    tween(row, { x: 0 }, COME_MS, { ease: ease.quadOut, done: () => this.showNext() });
  }
}
