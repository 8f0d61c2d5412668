import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { WishTreeViewDialogUI } from '#ui/wishTree/WishTreeViewDialog';
import { suitsInPool } from '../suitsAmong';

/** Suits that can be drawn from a pool, with all their pieces. */
export class WishTreeViewDialog extends view(WishTreeViewDialogUI, eOpenRefId.wishTree)<number> {
  protected override updateUI(): void {
    this.ui.list.array = suitsInPool(this.args);
  }
}
