import { colour } from '#assets/art/tokens';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Language } from '#framework/Language';
import { BuildingNewStarBackstagePlayerItemUI } from '#ui/buildingNewStar/item/BuildingNewStarBackstagePlayerItem';
import { BuildingStarNewProxy } from '../../BuildingStarNewProxy';
import { showPartnerHead } from '../showPartnerHead';

/** Slot for a partner who helps backstage, with the bonus to the audition score. The id -1 means an empty slot. */
export class BuildingNewStarBackstagePlayerItem extends BuildingNewStarBackstagePlayerItemUI {
  set dataSource(talentRefId: number) {
    if (talentRefId) this.setData(talentRefId);
  }

  setData(talentRefId: number): void {
    const stars = TalentProxy.re.getTalentInfoVO(talentRefId)?.star ?? 0;
    const row = showPartnerHead(this, talentRefId);
    this.imgAdd.visible = row !== null;
    this.star.visible = row !== null;
    this.star.setData(stars);
    this.lblName.text = row?.name ?? Language.la110;
    this.lblName.color = row ? colour.ink : colour.hint;
    const week = BuildingStarNewProxy.re.getBuildingNewStarMainVO;
    this.lblAdd.text = `+${week.getOtherSingleTalentInfoAdd(talentRefId, stars)}%`;
  }
}
