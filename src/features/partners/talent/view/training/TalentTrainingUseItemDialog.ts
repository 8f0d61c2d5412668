import { ItemVO } from '#data/item/ItemVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { TalentTrainingUseItemDialogUI } from '#ui/talent/training/TalentTrainingUseItemDialog';
import { TalentProxy } from '../../TalentProxy';

/** Lets the player choose which partner to train with an item. */
export class TalentTrainingUseItemDialog extends view(TalentTrainingUseItemDialogUI, eOpenRefId.talent)<
  readonly [item: number]
> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ItemBc, CmdCode.TalentTrainingUpdateBc], this.updateUI);
  }

  protected override updateUI(): void {
    const [item] = this.args;
    const attribute = Number.parseInt(new ItemVO(item).useEffect, 10);
    this.ui.listUse.array = TalentProxy.re.talentInfoVOs.map(({ talentRefId }) => [talentRefId, item, attribute]);
  }
}
