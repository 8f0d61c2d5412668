/*
 * Shows the player's figure in the current outfit and plays a celebration when the dialog opens.
 * It sends no requests and takes no arguments.
 */
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { BuildingStarCoffeeTablePromoteDialogUI } from '#ui/buildingStar/BuildingStarCoffeeTablePromoteDialog';

/** Celebrates a new popularity level. */
export class BuildingStarCoffeeTablePromoteDialog extends view(
  BuildingStarCoffeeTablePromoteDialogUI,
  eOpenRefId.BuildingStar,
) {
  protected override onInitUI(): void {
    const { ui } = this;
    ui.viewTitle.setData();
    // Not awaited, so the celebration starts without waiting for the clothes.
    void ui.figure.wear(DressProxy.re.getDressClothes());
    celebrate(ui, 'great');
  }
}
