import { ItemVO } from '#data/item/ItemVO';
import { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { eITEM_TYPE } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { TalentRecruitResultItemUI } from '#ui/talentRecruit/item/TalentRecruitResultItem';

/** Prize of recruiting: a partner, or tokens for upgrading a partner. */
export class TalentRecruitResultItem extends TalentRecruitResultItemUI {
  setData(id: number, count: number, isNew: boolean): void {
    const isToken = new ItemVO(id).type === eITEM_TYPE.talentFragment;
    const talent = isToken ? TalentUtil.getFragmentFindTalentRefId(id) : id;
    this.viewBase.show({ ...TalentUtil.cardOf(TalentInfoVO.of(talent!)), level: undefined, stars: 0 });
    this.boxFragment.visible = isToken;
    this.txtFragment.text = `×${count}`;
    this.imgNew.visible = !isToken && isNew;
    const tokens = TalentUtil.getFragmentByTalentRefId(id)?.count ?? 0;
    this.boxFragmentRepeat.visible = !isToken && !isNew && tokens > 0;
    this.txtRepeat.text = `${Language.z27}×${tokens}`;
  }
}
