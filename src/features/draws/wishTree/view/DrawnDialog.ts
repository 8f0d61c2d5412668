import type { ItemVO } from '#data/item/ItemVO';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import type { Layout } from '#framework/view/view';
import { sortItemVO } from '#kit/item/itemOrder';
import { ItemRewardDialog } from '#kit/reward/ItemRewardDialog';
import { showGrid } from '#kit/reward/rewardGrid';
import { DrawnDialogUI } from '#ui/wishTree/DrawnDialog';
import { isPiece } from '../drawn';

/** The same draw once more: what it costs now, and what starts it. */
export interface Again {
  readonly label: string;
  readonly cost: readonly ItemVO[];
  run(): void;
}

/**
 * Everything that a draw of clothes brought, with two ways on. To everybody else it is the popup of rewards: what comes
 * while it is open joins it.
 */
export abstract class DrawnDialog<A extends readonly unknown[]> extends ItemRewardDialog<DrawnDialogUI, A> {
  static override readonly layout: Layout = DrawnDialogUI;

  /** Asked once, as a reward that joins has arguments of its own. */
  protected abstract again(): Again | null;

  protected override onInitUI(): void {
    super.onInitUI();
    const { boxAgain, btnAgain, btnDress, cost, rest } = this.ui;
    const again = this.again();
    boxAgain.visible = again !== null;
    if (again) {
      const [first = null, more] = again.cost;
      cost.show(first);
      rest.visible = more !== undefined;
      if (more) rest.show(more);
      btnAgain.label = again.label;
      btnAgain.clickHandler = () => {
        this.destroy();
        again.run();
      };
    }
    btnDress.clickHandler = () => DressUtil.openDressMainView(this.mediatorName);
  }

  /** The first thing stays in front: it always comes. Who got nothing to wear isn't sent to her wardrobe. */
  protected override sortItem(): void {
    this.ui.btnDress.visible = this.items.some(isPiece);
    const [first, ...others] = this.items;
    showGrid(this.ui.listItem, first ? [first, ...sortItemVO(others)] : []);
  }
}
