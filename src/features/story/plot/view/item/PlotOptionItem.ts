import { PlotOptionItemUI } from '#ui/plot/item/PlotOptionItem';
import type { PlotOption } from '../../tables';

/** Button for one option of a choice. */
export class PlotOptionItem extends PlotOptionItemUI {
  set dataSource(option: PlotOption) {
    this.btnOption.label = option[1];
  }
}
