import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { parseIds } from '#features/wardrobe/dress/DressRules';
import { BuildingNewStarCharacterTalentsSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarCharacterTalentsSub';

/** List of a partner's character traits. */
export class BuildingNewStarCharacterTalentsSub extends BuildingNewStarCharacterTalentsSubUI {
  setData(talentRefId: number): void {
    this.listLable.array = parseIds(TalentRefMgr.it.getTalentRefById(talentRefId)?.partnerLabel ?? '');
  }
}
