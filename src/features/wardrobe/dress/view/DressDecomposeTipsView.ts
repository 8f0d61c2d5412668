import { view } from '#framework/view/view';
import { DressDecomposeTipsViewUI } from '#ui/dress/DressDecomposeTipsView';
import { yields } from './DressDecomposeView';

/** What clothes that are given up may bring. */
export class DressDecomposeTipsView extends view(DressDecomposeTipsViewUI) {
  protected override updateUI(): void {
    this.ui.listItem.array = yields();
  }
}
