import { clock } from '#engine/Clock';
import { ePlotTalent } from '#framework/enums/mainline';
import { view } from '#framework/view/view';
import { PlotReviewDialogUI } from '#ui/plot/PlotReviewDialog';
import type { DialogueRow } from '../tables';
import { PlotReviewItem } from './item/PlotReviewItem';

/** Lists the lines of the current scene that the player has already seen. */
export class PlotReviewDialog extends view(PlotReviewDialogUI)<
  readonly [read: readonly DialogueRow[], closed: () => void]
> {
  protected override updateUI(): void {
    const { boxLines, panel } = this.ui;
    const [read] = this.args;
    boxLines.destroyChildren();
    for (const row of read) {
      if (row.talentPos !== ePlotTalent.option) boxLines.addChild(new PlotReviewItem().show(row));
    }
    clock.frameOnce(1, this, () => panel.scrollTo(0, boxLines.height));
  }

  protected override finalClose(): void {
    this.args[1]();
  }
}
