import type { ItemVO } from '#data/item/ItemVO';
import type { LeafEvent } from '#features/business/building/LeafEvent';
import { EFnId } from '#framework/enums/EFnId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { flyToCounters } from '#kit/reward/flyToCounters';
import { TalentThankDialogUI } from '#ui/leafEvent/TalentThankDialog';

/** Random event in which a visitor thanks the player with a present. `isQuiet` isn't used. */
export class TalentThankDialog extends view(TalentThankDialogUI, EFnId.industry)<
  readonly [event: LeafEvent, reward: readonly ItemVO[], isQuiet: boolean]
> {
  protected override updateUI(): void {
    const { imgPerson, lbWords, listItem, btnThank } = this.ui;
    const [{ vo }, reward] = this.args;
    imgPerson.skin = PathUtil.getPaintingLargeBase(vo.buildEventRef!.npc);
    lbWords.text = vo.buildEventRef!.title;
    listItem.array = reward;
    btnThank.clickHandler = () => this.destroy();
  }

  protected override onClose(): void {
    flyToCounters(this.ui.listItem.cells);
  }
}
