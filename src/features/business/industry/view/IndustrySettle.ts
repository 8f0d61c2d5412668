import { IndustrySettleUI } from '#ui/industry/IndustrySettle';
import { IndustrySettleScript } from './IndustrySettleScript';

/** Who works in a shop, below its room. */
export class IndustrySettle extends IndustrySettleUI {
  /** The shop. */
  dataSource = 0;

  static create(building: number): IndustrySettle {
    const panel = new IndustrySettle();
    panel.dataSource = building;
    panel.btnClose.clickHandler = () => panel.destroy();
    panel.addScript(IndustrySettleScript).flush();
    return panel;
  }
}
