import { PositionVO } from '#features/business/building/IndustryInfoVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { TalentAppointmentDispatchDialogUI } from '#ui/talent/TalentAppointmentDispatchDialog';
import type { TalentInfoVO } from '../TalentInfoVO';

/** Lets the player choose a partner for an errand. Those with the best chance of success come first. */
export class TalentAppointmentDispatchDialog extends view(TalentAppointmentDispatchDialogUI, eOpenRefId.industry)<
  readonly [talents: TalentInfoVO[], choose?: (position: PositionVO) => void]
> {
  override isQuestion = true;

  protected override updateUI(): void {
    const { listTalent } = this.ui;
    const [talents, choose] = this.args;
    talents.sort((a, b) => Number(b.successRate) - Number(a.successRate));
    listTalent.array = talents;
    listTalent.tapHandler = ({ talentRefId: refId }) => {
      choose?.(Object.assign(new PositionVO(0), { refId }));
      this.destroy();
    };
  }

  protected override onClose(): void {
    EventCenter.event(NotifyName.LEAF_EVENT_HANDLER1);
  }
}
