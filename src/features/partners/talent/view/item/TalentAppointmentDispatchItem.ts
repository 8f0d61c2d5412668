import { TalentAppointmentDispatchItemUI } from '#ui/talent/item/TalentAppointmentDispatchItem';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentUtil } from '../../TalentUtil';

/** Somebody who could go on an errand, and how well she would do. */
export class TalentAppointmentDispatchItem extends TalentAppointmentDispatchItemUI {
  set dataSource(talent: TalentInfoVO) {
    this.viewBase.show(TalentUtil.cardOf(talent));
    this.lbRate.text = `${talent.successRate}%`;
    this.imgRecommend.visible = talent.isRecommend;
  }
}
