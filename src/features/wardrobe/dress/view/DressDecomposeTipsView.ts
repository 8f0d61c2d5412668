import { view } from '#framework/view/view';
import { DressDecomposeTipsViewUI } from '#ui/dress/DressDecomposeTipsView';
import { decomposeYields } from './DressDecomposeView';

/** Explains which materials duplicate clothes can yield. */
export class DressDecomposeTipsView extends view(DressDecomposeTipsViewUI) {
  protected override updateUI(): void {
    this.ui.listItem.array = decomposeYields();
  }
}
