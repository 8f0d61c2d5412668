import { TalentAppointmentDispatchItemUI } from '#ui/talent/item/TalentAppointmentDispatchItem';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentUtil } from '../../TalentUtil';

/** Partner to choose for an errand, with the chance of success. */
export class TalentAppointmentDispatchItem extends TalentAppointmentDispatchItemUI {
  set dataSource(talent: TalentInfoVO) {
    this.viewBase.show(TalentUtil.cardOf(talent));
    this.lbRate.text = `${talent.successRate}%`;
    this.imgRecommend.visible = talent.isRecommend;
  }
}
