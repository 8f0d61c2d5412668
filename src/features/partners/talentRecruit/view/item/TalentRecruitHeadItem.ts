import { ItemVO } from '#data/item/ItemVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { eITEM_TYPE } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { TalentRecruitHeadItemUI } from '#ui/talentRecruit/item/TalentRecruitHeadItem';
import { TalentRecruitProxy } from '../../TalentRecruitProxy';

/** Portrait of a partner, also used for tokens of the partner. Without an id, it is an empty slot of the wish list. */
export class TalentRecruitHeadItem extends TalentRecruitHeadItemUI {
  private refId = 0;
  private marksRecruited = false;
  private marksMissing = false;

  constructor() {
    super();
    this.setData();
    this.select(false);
  }

  /** Shows the partner or token with this id in a list, and marks partners that the player doesn't own. */
  set dataSource(id: number) {
    this.showIfOwned().setData(id);
  }

  setData(id = 0): void {
    this.refId = id;
    const item = new ItemVO(id);
    const isToken = id > 0 && item.type === eITEM_TYPE.talentFragment;
    const talent = isToken ? TalentUtil.getFragmentFindTalentRefId(id) : id;
    this.aniAdd.visible = id === 0;
    this.item.visible = id > 0;
    if (id > 0) this.item.setData(new ItemVO(talent));
    this.imgFragment.visible = isToken;
    this.txtFragment.text = isToken ? `${Language.t44}:${item.getBriefBagCount()}` : id > 0 ? item.itemName : '';
    this.updateRecruit();
    this.updateOwned();
  }

  /** Marks the partner if the player recruited this partner from the wish list today. */
  showIfRecruit(): this {
    this.marksRecruited = true;
    this.updateRecruit();
    return this;
  }

  /** Makes the portrait show whether the player owns the partner. Only missing partners get a mark. */
  showIfOwned(): this {
    this.marksMissing = true;
    this.updateOwned();
    return this;
  }

  private updateRecruit(): void {
    this.imgDone.visible = this.marksRecruited && this.refId > 0 && TalentRecruitProxy.re.isRecruited(this.refId);
  }

  private updateOwned(): void {
    const isPartner = this.refId > 0 && new ItemVO(this.refId).type === eITEM_TYPE.talent;
    this.imgNot.visible = this.marksMissing && isPartner && TalentProxy.re.getTalentInfoVO(this.refId) === null;
  }

  select(on: boolean): void {
    this.imgSelect.visible = on;
  }

  setQuality(quality: number): void {
    this.imgQuality.skin = `ui/common/pj/wupin/djk_${quality}.png`;
  }
}
