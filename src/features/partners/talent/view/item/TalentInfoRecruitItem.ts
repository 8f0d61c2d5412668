import { pushView } from '#kit/view/tap';
import { TalentInfoRecruitItemUI } from '#ui/talent/item/TalentInfoRecruitItem';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentUtil } from '../../TalentUtil';

/** Card of a partner that the player doesn't have yet, with the number of tokens that the player has collected. */
export class TalentInfoRecruitItem extends TalentInfoRecruitItemUI {
  set dataSource(talent: TalentInfoVO) {
    const { currTotalNum, showTotalNum, ref } = talent;
    this.viewBase.show(TalentUtil.cardOf(talent));
    this.viewBase.imgPartner.gray = true;
    this.bar.value = currTotalNum / showTotalNum;
    this.lbCount.text = `${currTotalNum}/${showTotalNum}`;
    this.lbGet.text = ref.obtainId;
    this.clickHandler = () => pushView(this, 'TalentDetailedView', [ref.talentId]);
  }
}
