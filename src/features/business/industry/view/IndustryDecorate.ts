import { IndustryDecorateUI } from '#ui/industry/IndustryDecorate';
import { IndustryDecorateScript } from './IndustryDecorateScript';

/** The furniture of a shop, below its room. */
export class IndustryDecorate extends IndustryDecorateUI {
  /** The shop, and the place that she came for, or 0. */
  dataSource: readonly [building: number, slot: number] = [0, 0];

  static create(building: number, slot = 0): IndustryDecorate {
    const panel = new IndustryDecorate();
    panel.dataSource = [building, slot];
    panel.btnClose.clickHandler = () => panel.destroy();
    panel.addScript(IndustryDecorateScript).flush();
    return panel;
  }
}
