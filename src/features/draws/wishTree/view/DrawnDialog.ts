import type { ItemVO } from '#data/item/ItemVO';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import type { Layout } from '#framework/view/view';
import { sortItemVO } from '#kit/item/itemOrder';
import { ItemRewardDialog } from '#kit/reward/ItemRewardDialog';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { DrawnDialogUI } from '#ui/wishTree/DrawnDialog';
import { isClothingItem } from '../drawn';

/** Button that repeats a lottery draw. */
export interface RepeatDrawButton {
  readonly label: string;
  readonly cost: readonly ItemVO[];
  run(): void;
}

/** Dialog that lists all prizes of a draw in a clothes lottery. Replaces the usual reward popup. */
export abstract class DrawnDialog<A extends readonly unknown[]> extends ItemRewardDialog<DrawnDialogUI, A> {
  static override readonly layout: Layout = DrawnDialogUI;

  /**
   * Creates the button that repeats the draw, or returns null for no button. Called only when the dialog opens, because
   * `args` describe the draw only until more rewards arrive.
   */
  protected abstract again(): RepeatDrawButton | null;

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

  /**
   * Sorts the prizes, except the first one: in most lotteries, the currency that each draw brings. Hides the wardrobe
   * button if no clothes were won.
   */
  protected override sortItem(): void {
    this.ui.btnDress.visible = this.items.some(isClothingItem);
    const [first, ...others] = this.items;
    showRewardGrid(this.ui.listItem, first ? [first, ...sortItemVO(others)] : []);
  }
}
