import { view } from '#framework/view/view';
import { DressDecomposeTipsViewUI } from '#ui/dress/DressDecomposeTipsView';
import { decomposeYields } from './DressDecomposeView';

/** Lists the materials that the player can get for duplicate clothes. */
export class DressDecomposeTipsView extends view(DressDecomposeTipsViewUI) {
  protected override updateUI(): void {
    this.ui.listItem.array = decomposeYields();
  }
}
