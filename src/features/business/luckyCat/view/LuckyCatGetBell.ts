/*
 * Fills the dialog from its arguments, and on the button's tap gives way to the cat's view through
 * a notification.
 */
import type { ItemVO } from '#data/item/ItemVO';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { LuckyCatGetBellUI } from '#ui/luckyCat/LuckyCatGetBell';

/** Reward for the collected bells, with a button that opens the cat's view. */
export class LuckyCatGetBell extends view(LuckyCatGetBellUI)<readonly [building: number, item: ItemVO]> {
  protected override updateUI(): void {
    const { ui } = this;
    const [building, item] = this.args;
    ui.imgItem.skin = item.getItemIcon();
    ui.lblName.text = item.itemName;
    ui.lblCount.text = `+${item.count}`;
    celebrate(ui, 'small');
    // Uses the `building` read above, so the notification doesn't depend on the view's arguments
    // after `destroy`.
    ui.btnGo.clickHandler = () => {
      this.destroy();
      this.sendNotification(NotifyName.IndustryLuckyCatOpen, building);
    };
  }
}
