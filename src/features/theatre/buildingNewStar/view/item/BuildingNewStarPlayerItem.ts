import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { parseIds } from '#features/wardrobe/dress/DressRules';
import { BuildingNewStarPlayerItemUI } from '#ui/buildingNewStar/item/BuildingNewStarPlayerItem';
import { BuildingStarNewProxy } from '../../BuildingStarNewProxy';
import { showPartnerHead } from '../showPartnerHead';
import type { BuildingNewStarCharacterSub } from '../sub/BuildingNewStarCharacterSub';

export interface BackstageCandidate {
  readonly talent: TalentInfoVO;
  /** Score bonus as a backstage partner, in percent. */
  readonly addition: number;
  readonly isChosen: boolean;
}

/** Partner to choose for backstage. Labels that this week doesn't ask for are greyed out. */
export class BuildingNewStarPlayerItem extends BuildingNewStarPlayerItemUI {
  set dataSource(candidate: BackstageCandidate) {
    this.setData(candidate);
  }

  setData({ addition, isChosen, talent }: BackstageCandidate): void {
    const { level, order, ref, star, talentRefId } = talent;
    const week = BuildingStarNewProxy.re.getBuildingNewStarMainVO;
    showPartnerHead(this, talentRefId, order);
    this.star.setData(star);
    this.lblName.text = ref.name;
    this.lblLevel.text = `Lv.${level}`;
    this.listCharacter.renderHandler = (label: BuildingNewStarCharacterSub, index: number) => {
      label.disabled = week.labelMateNum(`${this.listCharacter.getItem(index)}`) === 0;
    };
    this.listCharacter.array = parseIds(ref.partnerLabel);
    this.labAdd.text = `+${addition}%`;
    this.boxSelect.visible = isChosen;
    this.imgRow.skin = `ui/kit/${isChosen ? 'cardOn' : 'row'}.png`;
  }
}
