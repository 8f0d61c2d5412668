import { IndustryDecorateUI } from '#ui/industry/IndustryDecorate';
import { IndustryDecorateScript } from './IndustryDecorateScript';

/** Panel below the room of a shop where the player chooses furniture. */
export class IndustryDecorate extends IndustryDecorateUI {
  /** Shop id, and id of the furniture slot to select first. Slot 0 = select a slot automatically. */
  dataSource: readonly [building: number, slot: number] = [0, 0];

  static create(building: number, slot = 0): IndustryDecorate {
    const panel = new IndustryDecorate();
    panel.dataSource = [building, slot];
    panel.btnClose.clickHandler = () => panel.destroy();
    panel.addScript(IndustryDecorateScript).flush();
    return panel;
  }
}
