import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { parseIds } from '#features/wardrobe/dress/DressRules';
import { BuildingNewStarPlayerItemUI } from '#ui/buildingNewStar/item/BuildingNewStarPlayerItem';
import { BuildingStarNewProxy } from '../../BuildingStarNewProxy';
import { showPartnerHead } from '../showPartnerHead';
import type { BuildingNewStarCharacterSub } from '../sub/BuildingNewStarCharacterSub';

export interface BackstageCandidate {
  readonly talent: TalentInfoVO;
  /** Percentage that the partner adds to the audition score. */
  readonly addition: number;
  readonly isChosen: boolean;
}

/** List item for a partner who can help backstage. Greys out traits that don't match this week's play. */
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
