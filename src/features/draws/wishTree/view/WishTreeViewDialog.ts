import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { WishTreeViewDialogUI } from '#ui/wishTree/WishTreeViewDialog';
import { suitsInPool } from '../suitsAmong';

/** Preview of the suits whose pieces can be won from a pool of the wish tree. */
export class WishTreeViewDialog extends view(WishTreeViewDialogUI, eOpenRefId.wishTree)<number> {
  protected override updateUI(): void {
    this.ui.list.array = suitsInPool(this.args);
  }
}
