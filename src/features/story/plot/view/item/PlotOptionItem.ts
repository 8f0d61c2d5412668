import { PlotOptionItemUI } from '#ui/plot/item/PlotOptionItem';
import type { PlotOption } from '../../tables';

/** What she could say. */
export class PlotOptionItem extends PlotOptionItemUI {
  set dataSource(option: PlotOption) {
    this.btnOption.label = option[1];
  }
}
