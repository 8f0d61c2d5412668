import { IndustrySettleUI } from '#ui/industry/IndustrySettle';
import { IndustrySettleScript } from './IndustrySettleScript';

/** Panel below the room of a shop where the player assigns partners. */
export class IndustrySettle extends IndustrySettleUI {
  /** Shop id. */
  dataSource = 0;

  static create(building: number): IndustrySettle {
    const panel = new IndustrySettle();
    panel.dataSource = building;
    panel.btnClose.clickHandler = () => panel.destroy();
    panel.addScript(IndustrySettleScript).flush();
    return panel;
  }
}
