import type { ItemVO } from '#data/item/ItemVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { FeastHelpRewardDialogUI } from '#ui/feast/FeastHelpRewardDialog';
import { FeastProxy } from '../FeastProxy';

/** Thanks and reward from a guest after the player has helped. */
export class FeastHelpRewardDialog extends view(FeastHelpRewardDialogUI, eOpenRefId.Feast)<
  readonly [items: readonly ItemVO[], eventId: number]
> {
  protected override onInitUI(): void {
    const [items, eventId] = this.args;
    const { btnOK, lbDesc, listItem } = this.ui;
    lbDesc.text = FeastProxy.re.getEventRef(eventId)?.desc1 ?? '';
    showRewardGrid(listItem, items);
    btnOK.clickHandler = () => this.destroy();
    celebrate(this.ui);
  }
}
