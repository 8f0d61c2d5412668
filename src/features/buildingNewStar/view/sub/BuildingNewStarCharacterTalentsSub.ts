/*
 * Fills the label list from a talent's `partnerLabel`, which `idsOf` turns into list data; a
 * talent without a config row passes an empty string instead.
 */
import { BuildingNewStarCharacterTalentsSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarCharacterTalentsSub';
import { idsOf } from '../../../dress/DressRules';
import { TalentRefMgr } from '../../../talent/TalentRefs';

/** All that a partner is good at. */
export class BuildingNewStarCharacterTalentsSub extends BuildingNewStarCharacterTalentsSubUI {
  override $varName = 'BuildingNewStarCharacterTalentsSub';

  setData(talentRefId: number): void {
    this.listLable.array = idsOf(TalentRefMgr.it.getTalentRefById(talentRefId)?.partnerLabel ?? '');
  }
}
